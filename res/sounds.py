#!/usr/bin/env python3
"""Makes the tables' short, soft sounds. Run it after changing one; building the client does not run this."""
import math
import random
import wave
from array import array
from pathlib import Path

RATE = 22050


def chord(pitches, length, fade):
    """Tones that begin together and die away, the faster the higher they are."""
    samples = [0.0] * int(length * RATE)
    for pitch, loudness in pitches:
        for i in range(len(samples)):
            time = i / RATE
            samples[i] += (loudness * math.sin(2 * math.pi * pitch * time) * min(1, time * 2000)
                           * math.exp(-time / fade * pitch / pitches[0][0]))
    return samples


def brush(length, softness, peak):
    """Paper sliding over cloth: soft noise that swells to its peak, a share of the length, and ebbs."""
    chance, value, samples = random.Random(1), 0.0, []
    count = int(length * RATE)
    for i in range(count):
        value += (chance.uniform(-1, 1) - value) * softness
        at = i / count
        samples.append(value * (at / peak if at < peak else (1 - at) / (1 - peak)) ** 2)
    return samples


def mix(*parts):
    """Each part is a start in seconds, a loudness and its samples."""
    result = [0.0] * max(int(start * RATE) + len(samples) for start, _, samples in parts)
    for start, loudness, samples in parts:
        for i, sample in enumerate(samples, int(start * RATE)):
            result[i] += loudness * sample
    return result


def chip(pitch=2300):
    return chord([(pitch, 0.5), (pitch * 1.53, 0.35), (pitch * 2.41, 0.2)], 0.09, 0.016)


def tick(pitch):
    return chord([(pitch, 0.7), (pitch * 2.7, 0.2)], 0.12, 0.025)


def bell(pitch):
    return chord([(pitch, 0.5), (pitch * 2, 0.15), (pitch * 3, 0.06)], 0.7, 0.16)


DEAL = mix((0, 0.6, brush(0.13, 0.35, 0.3)))
TURN = mix((0, 0.8, brush(0.1, 0.25, 0.6)), (0.085, 0.35, chord([(420, 0.7), (1150, 0.3)], 0.06, 0.01)))
TICKS = mix((0, 0.6, tick(880)), (0.18, 0.6, tick(880)))

SHOT = mix((0, 0.9, brush(0.09, 0.6, 0.03)), (0, 0.5, chord([(140, 0.8)], 0.09, 0.02)))


def pluck(note, length=0.9):
    """A guitar's string, so many half tones above the A of 110 Hz."""
    pitch = 110 * 2 ** (note / 12)
    return chord([(pitch * n, 0.5 / n) for n in range(1, 6)], length, length / 3.5)


def run(notes, pace, loudness=0.35):
    return mix(*((pace * i, loudness, bell(440 * 2 ** (note / 12))) for i, note in enumerate(notes)))


def coins(count, pace):
    return mix(*((pace * i, 0.3, chip(3100 + 370 * (i * 7 % 5))) for i in range(count)))


def trail():
    """Eight bars of an ambling guitar. What rings on beyond the end sounds at the start, so that it loops."""
    beat = 0.3
    bars = [(0, 3), (0, 3), (-2, 4), (-2, 4), (-4, 4), (-2, 4), (0, 3), (-5, 4)]  # each chord's root and third
    tune = {0: 19, 3: 24, 4: 27, 6: 26, 8: 24, 16: 22, 19: 26, 20: 29, 22: 27, 24: 26, 32: 24, 35: 27, 36: 32,
            40: 29, 43: 27, 44: 26, 48: 27, 51: 26, 52: 24, 56: 23, 60: 19}
    parts = [(beat * at, 0.16, pluck(note, 1.4)) for at, note in tune.items()]
    for bar, (root, third) in enumerate(bars):
        for at, note in enumerate((0, 12, 12 + third, 19, 7, 12, 12 + third, 19), 8 * bar):
            parts.append((beat * at, 0.2 if at % 4 == 0 else 0.07, pluck(root + note)))
            parts.append((beat * at, 0.03, tick(620 if at % 2 else 800)))
    samples, length = mix(*parts), round(64 * beat * RATE)
    return mix((0, 1, samples[:length]), (0, 1, samples[length:]))


SOUNDS = {
    "cowboy_music": trail(),
    "cowboy_bet": mix((0, 0.45, chip(3300)), (0.04, 0.25, chip(3900))),
    "cowboy_repeat_bet": coins(8, 0.045),
    "cowboy_win": run((3, 10), 0.12),
    "cowboy_bingo": run((3, 7, 10, 15, 19), 0.09),
    "cowboy_double_ace": mix((0, 0.5, SHOT), (0.2, 0.5, SHOT), (0.4, 1, run((12, 19, 24), 0.12, 0.25))),
    "cowboy_big_win": mix((0, 0.5, pluck(3, 1.6)), (0.4, 1, run((15, 10, 15, 19, 22, 27), 0.13, 0.25))),
    "cowboy_my_big_win": coins(28, 0.042),
    "cowboy_bankrupt": mix(*((0.25 * i, 0.45, pluck(7 - i)) for i in range(4)),
                           (1.55, 0.9, brush(1.1, 0.12, 0.02)), (1.55, 0.5, chord([(55, 0.9)], 1.1, 0.3))),
    "chips_to_pot": mix((0, 0.5, chip()), (0.055, 0.4, chip(2500)), (0.1, 0.3, chip(2150))),
    "chips_to_table": mix(*((0.045 * i + 0.012 * (i % 2), 0.45 - 0.05 * i, chip(2600 - 90 * i))
                            for i in range(7))),
    "card_turning": TURN,
    "fold": brush(0.24, 0.18, 0.25),
    "gan": mix(*((0.11 * i, 0.55, SHOT) for i in range(12))),
    "shake": mix((0, 0.6, brush(0.7, 0.12, 0.2)), (0.1, 0.4, chord([(82, 0.7), (87, 0.3)], 0.6, 0.25))),
    "timeout": TICKS,
    "pofc_deal_card": DEAL,
    "pofc_flip_card": TURN,
    "pofc_timeout": mix(*((second, 0.45 + 0.05 * second, tick(880 if second < 4 else 1175))
                          for second in range(7))),  # the last seven seconds of a turn
    "pofc_card_broken": mix((0, 0.5, bell(330)), (0.16, 0.5, bell(262))),
    "pofc_fantasy": mix((0, 0.4, bell(523)), (0.12, 0.4, bell(659)), (0.24, 0.4, bell(784))),
}

if __name__ == "__main__":
    folder = Path(__file__).parent / "audio"
    folder.mkdir(exist_ok=True)
    for name, samples in SOUNDS.items():
        with wave.open(str(folder / f"{name}.wav"), "wb") as file:
            file.setparams((1, 2, RATE, 0, "NONE", ""))
            file.writeframes(array("h", (round(sample * 32767) for sample in samples)).tobytes())
