#!/usr/bin/env python3
"""Makes every sound as an Ogg file of its clip's name:  python3 make.py FOLDER

What has been made stays in FOLDER/.made under a name of its content; clips that sound the same share one file."""
import array
import concurrent.futures
import hashlib
import importlib
import math
import os
import pathlib
import subprocess
import sys

sys.dont_write_bytecode = True
import voices
from synth import RATE

HERE = pathlib.Path(__file__).parent
LOUD = {"OFTEN": -27, "EVENTS": -22, "MOMENTS": -18, "VOICES": -19}  # dB, by the name of the table
ROOM = ["pad", "0", ".5", "reverb", "22", "60", "45"]


def run(command, data=b""):
    done = subprocess.run(command, input=data, capture_output=True)
    if done.returncode:
        raise RuntimeError(f"{command[0]}: {done.stderr.decode().strip()}")
    return done.stdout


def raw(channels):
    return ["-t", "f32", "-r", str(RATE), "-c", str(channels)]


def pack(sides):
    """Samples of each channel as sox reads them."""
    data = array.array("f", bytes(4 * len(sides) * len(sides[0])))
    for i, side in enumerate(sides):
        data[i::len(sides)] = array.array("f", side)
    return data.tobytes()


def level(data, channels, loud):
    """Brings the loudest tenth of a second to the same strength (dB), and no peak above -1 dB. Deep tones count less."""
    samples, deep, best, total, block = array.array("f", data), 0.0, 1e-9, 0.0, RATE // 10
    for i, value in enumerate(samples[::channels], 1):
        deep += .035 * (value - deep)  # below 250 Hz
        total += (value - .7 * deep) ** 2
        if i % block == 0 or i * channels == len(samples):
            best, total = max(best, total), 0.0
    gain = min(10 ** (loud / 20) / math.sqrt(best / block), .89 / max(map(abs, samples)))
    return array.array("f", [value * gain for value in samples]).tobytes()


def effect(module, table, names):
    sound, loud = getattr(importlib.import_module(module), table)[names](), LOUD[table]
    polish = ["highpass", "60"] + (ROOM if len(sound) > .45 * RATE and table != "OFTEN" else [])
    data = run(["sox", *raw(1), "-", *raw(1), "-", *polish], pack([sound]))
    return level(data, 1, loud), 1


def tune(module, names):
    """A loop is played twice and its second half kept, so the echo of its end sounds in its beginning."""
    loud, loop, recipe = importlib.import_module(module).MUSIC[names]
    sides = recipe()
    again = ["repeat", "1"] if loop else []
    cut = ["trim", f"{len(sides[0])}s"] if loop else []
    data = run(["sox", *raw(2), "-", *raw(2), "-", "highpass", "45", "gain", "-6", *again, "reverb", "38", "55", "70", "100", "12", *cut], pack(sides))
    return level(data, 2, loud), 2


def voice(text, speaker):
    name, pitch, speed = voices.SPEAKERS[speaker]
    said = run(["espeak-ng", "-v", name, "-p", str(pitch), "-s", str(speed), "--stdout", text])
    warm = ["highpass", "110", "equalizer", "320", "1q", "2", "equalizer", "3200", "1q", "-4", "lowpass", "7500"]
    edges = ["silence", "1", "0.01", "0.3%", "reverse", "silence", "1", "0.01", "0.3%", "reverse", "pad", "0.01", "0.15"]
    data = run(["sox", "-t", "wav", "--ignore-length", "-", *raw(1), "-", *warm, *edges, "reverb", "12", "60", "25"], said)
    return level(data, 1, LOUD["VOICES"]), 1


def sounds():
    """Names, what it depends on, and the call that makes it."""
    text = lambda *files: [(HERE / f"{file}.py").read_text() for file in files]
    same = {}
    for file in sorted({file.stem for file in HERE.glob("*.py")} - {"make"}):
        module = importlib.import_module(file)
        made = text("synth", "make", "effects", file)
        for table in ("OFTEN", "EVENTS", "MOMENTS"):
            for names in getattr(module, table, {}):
                yield names.split(), [names, *made], (effect, file, table, names)
        for names in getattr(module, "MUSIC", {}):
            yield names.split(), [names, *text("synth", "make", "music", file)], (tune, file, names)
        for name, words, speaker in getattr(module, "lines", list)():
            same.setdefault((words, speaker), []).append(name)
    for (words, speaker), names in same.items():
        yield names, [words, str(voices.SPEAKERS[speaker]), *text("make")], (voice, words, speaker)


def make(file, call):
    data, channels = call[0](*call[1:])
    part = file.with_suffix(".part")
    run(["sox", *raw(channels), "-", "-t", "ogg", "-C", "4", str(part)], data)
    part.rename(file)


def main(folder):
    store = folder / ".made"
    store.mkdir(parents=True, exist_ok=True)
    clips, calls = {}, {}
    for names, content, call in sounds():
        file = store / (hashlib.sha1("\0".join(content).encode()).hexdigest() + ".ogg")
        clips |= {folder / f"{name}.ogg": file for name in names}
        if not file.exists():
            calls[file] = call
    with concurrent.futures.ProcessPoolExecutor() as pool:
        long_first = sorted(calls.items(), key=lambda c: c[1][0] is not tune)
        for job in [pool.submit(make, *call) for call in long_first]:
            job.result()
    for clip in {*folder.rglob("*.ogg")} - {*clips} - {*clips.values()}:
        clip.unlink()
    for clip, file in clips.items():
        clip.parent.mkdir(parents=True, exist_ok=True)
        if not clip.exists() or not clip.samefile(file):
            clip.unlink(missing_ok=True)
            os.link(file, clip)
    for file in {*store.iterdir()} - {*clips.values()}:
        file.unlink()


if __name__ == "__main__":
    try:
        main(pathlib.Path(sys.argv[1]))
    except RuntimeError as fault:
        sys.exit(f"A sound that cannot be made: {fault}")
