"""Contact sheets: each sound's spectrogram, from 50 Hz to 16 kHz, over its waveform and figures."""

import numpy as np
from PIL import Image, ImageDraw
from scipy import signal

from kit import meter
from kit.waves import RATE

WIDTH = 1920
CAPTION, WAVEFORM = 26, 26
RANGE = 66
HEAT = np.array([(12, 20, 30), (20, 80, 110), (30, 180, 175), (255, 198, 63), (255, 250, 235)])


def card(sound, wave):
    width, height = (WIDTH // 12, 84) if not sound.loops else (WIDTH, 260) if sound.folder == 'music' else (WIDTH // 2, 130)
    mono = np.atleast_2d(wave).mean(axis=0)
    picture = Image.new('RGB', (width, CAPTION + height + WAVEFORM), (8, 12, 18))
    picture.paste(_spectrogram(mono, 4096 if sound.loops else 768, width - 4, height), (2, CAPTION))
    pen = ImageDraw.Draw(picture)
    pen.text((3, 2), sound.name.split('/', 1)[1], fill='white')
    pen.text((3, 13), f'{len(mono) / RATE:.1f}s {sound.measure(wave):.0f}LUFS {meter.peak(wave):.0f}dB', fill=(150, 175, 190))
    middle = CAPTION + height + WAVEFORM / 2
    for x, part in enumerate(np.array_split(mono * WAVEFORM / 2, width - 4), 2):
        pen.line((x, middle - part.max(), x, middle - part.min()), fill=(255, 122, 107))
    return picture


def arrange(cards):
    places, x, y = [], 0, 0
    for picture, before in zip(cards, [None, *cards]):
        if before and (x + picture.width > WIDTH or before.size != picture.size):
            x, y = 0, y + before.height
        places.append((x, y))
        x += picture.width
    page = Image.new('RGB', (WIDTH, y + cards[-1].height), (8, 12, 18))
    for picture, place in zip(cards, places):
        page.paste(picture, place)
    return page


def _spectrogram(wave, window, width, height):
    hop = min(window // 2, max(8, len(wave) // width))
    pitches, _, frames = signal.stft(wave, RATE, nperseg=window, noverlap=window - hop)
    # Tilted so that equal energy in each octave looks equally bright.
    level = 10 * np.log10(np.abs(frames) ** 2 * pitches[:, None] + 1e-14)
    rows = np.searchsorted(pitches, np.geomspace(16000, 50, height * 3))
    heat = (1 + (level[rows] - level.max()) / RANGE) * (len(HEAT) - 1)
    colours = np.dstack([np.interp(heat, range(len(HEAT)), channel) for channel in HEAT.T])
    return Image.fromarray(colours.astype('uint8')).resize((width, height), Image.BOX)
