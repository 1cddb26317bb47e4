"""Every model there is."""
from people import castaway
from scenery import plants
from things import weapons

MODELS = [model for module in (castaway, plants, weapons) for model in module.MODELS]
RIGS = list({model.rig.skeleton.name: model.rig for model in MODELS if model.rig}.values())
