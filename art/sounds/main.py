"""Makes the sounds in assets/sounds, checks them as decoded, and leaves a sheet of each folder in artifacts/sheets."""

import sys
from collections import defaultdict
from multiprocessing import Pool
from pathlib import Path

import checks
import mastering
import sheet
from catalogue import SOUNDS
from kit.waves import seed

# Importing these fills the catalogue.
import ambience
from effects import animals, battle, gathering, hazards, interface, props, steps
from music import badlands, boss, calm, camp, ending, night, tense

REPOSITORY = Path(__file__).parents[2]
SHEETS = REPOSITORY / 'artifacts/sheets'


def make(name):
    sound = SOUNDS[name]
    seed(name)
    file = mastering.encode(sound, mastering.master(sound, sound.make()))
    path = REPOSITORY / f'assets/sounds/{name}.ogg'
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_bytes(file)
    heard = mastering.decode(sound, file)
    return sheet.card(sound, heard), [f'{name} {fault}' for fault in checks.faults(sound, heard)]


def chosen(wishes):
    for wish in wishes:
        if not any(wish in name.split('/') for name in SOUNDS):
            sys.exit(f"No folder or sound '{wish}'.")
    return [name for name in SOUNDS if not wishes or set(wishes) & set(name.split('/'))]


def main(wishes):
    names = chosen(wishes)
    cards, faults = defaultdict(list), []
    with Pool(3) as pool:
        for name, (card, found) in zip(names, pool.imap(make, names)):
            cards[SOUNDS[name].folder].append(card)
            faults += found
    SHEETS.mkdir(parents=True, exist_ok=True)
    for folder, pictures in cards.items():
        sheet.arrange(pictures).save(SHEETS / f'sounds_{folder}.png')
    if faults:
        sys.exit('\n'.join(faults))
    print(f'{len(names)} sounds.')


if __name__ == '__main__':
    main(sys.argv[1:])
