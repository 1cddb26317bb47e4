"""Every model there is."""
from creatures import beasts, birds, crawlers, guardians, pets, reptiles
from people import castaway
from scenery import plants
from things import weapons

MODULES = (castaway, beasts, reptiles, crawlers, guardians, pets, birds, plants, weapons)
MODELS = [model for module in MODULES for model in module.MODELS]
RIGS = list({model.rig.skeleton.name: model.rig for model in MODELS if model.rig}.values())
