#!/usr/bin/python3
"""Writes the game's sounds (needs python3-numpy and vorbis-tools).

    tools/sounds/make.py            all of them
    tools/sounds/make.py click rain these only
    tools/sounds/make.py --check    measures what lies in content/sounds
"""
import pathlib
import struct
import subprocess
import sys

import numpy as np

import effects
import music
from synth import RATE

FOLDER = pathlib.Path(__file__).resolve().parents[2] / "content/sounds"


def wave(signal):
    """The bytes of a WAV file; a signal of two rows is stereo."""
    samples = np.clip(np.atleast_2d(signal).T * 32767, -32767, 32767).astype("<i2")
    channels, data = samples.shape[1], samples.tobytes()
    return (b"RIFF" + struct.pack("<I", 36 + len(data)) + b"WAVEfmt " + struct.pack("<IHHIIHH", 16, 1, channels, RATE, RATE * channels * 2, channels * 2, 16)
            + b"data" + struct.pack("<I", len(data)) + data)


def write(name, signal):
    FOLDER.mkdir(parents=True, exist_ok=True)
    # A fixed serial number, so that the same sound is the same file.
    subprocess.run(["oggenc", "-Q", "-q", "3", "-s", "1", "-o", str(FOLDER / f"{name}.ogg"), "-"], input=wave(signal), check=True)


def read(path):
    data = subprocess.run(["oggdec", "-Q", "-R", "-o", "-", str(path)], capture_output=True, check=True).stdout
    channels = 2 if path.stem.startswith("music_") else 1
    return np.frombuffer(data, "<i2").reshape(-1, channels) / 32768


def check():
    """Level, length and ends of every file; answers how many have a fault."""
    faults = 0
    for path in sorted(FOLDER.glob("*.ogg")):
        samples = read(path)
        peak, loudness = np.max(np.abs(samples)), np.sqrt(np.mean(samples ** 2))
        step = np.max(np.abs(np.diff(samples, axis=0)), initial=0)
        # Where a sound goes round (or ends), the step may not be greater than those within it.
        seam = np.max(np.abs(samples[0] - samples[-1]))
        problems = [text for bad, text in ((peak > 0.9, "too loud"), (peak < 0.08, "too quiet"), (np.isnan(loudness), "broken"),
                                           (abs(np.mean(samples)) > 0.01, "off centre"), (seam > max(0.02, step), "clicks at its ends")) if bad]
        faults += bool(problems)
        print(f"{path.stem:18} {len(samples) / RATE:6.2f} s  peak {20 * np.log10(peak):6.1f} dB  mean {20 * np.log10(loudness):6.1f} dB  seam {seam:.4f}  "
              f"{path.stat().st_size / 1024:7.1f} KB  {', '.join(problems)}")
    return faults


def main():
    names = sys.argv[1:]
    if names == ["--check"]:
        sys.exit(1 if check() else 0)
    for name in names or [*effects.RECIPES, *music.TUNES]:
        write(name, effects.make(name) if name in effects.RECIPES else music.make(name))


if __name__ == "__main__":
    main()
