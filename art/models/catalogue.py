"""Every model there is."""
from creatures import beasts, birds, crawlers, guardians, pets, reptiles
from people import castaway, figures, wear
from scenery import bunker, camp, chests, cover, hazards, leftovers, places, plants, props, rocks, ruins
from sets import aircraft, ancients, camps, dig, lines, rooms, shore, village, works
from things import goods, weapons
from wonders import ancient, nature, stranded

PEOPLE = (castaway, wear, figures)
CREATURES = (beasts, reptiles, crawlers, guardians, pets, birds)
SCENERY = (plants, cover, rocks, props, ruins, bunker, chests, places, leftovers, hazards, camp)
SETS = (shore, dig, lines, village, camps, rooms, aircraft, works, ancients)
WONDERS = (stranded, ancient, nature)

MODELS = [model for module in (*PEOPLE, *CREATURES, *SCENERY, *SETS, *WONDERS, weapons, goods) for model in module.MODELS]
RIGS = list({model.rig.skeleton.name: model.rig for model in MODELS if model.rig}.values())
