"""Building blocks of all sounds. A signal is a numpy array of samples around -1 to 1."""
import numpy as np

RATE = 32000


def seconds(length):
    return np.arange(int(length * RATE)) / RATE


def noise(length, seed=0):
    return np.random.default_rng(seed).standard_normal(int(length * RATE))


def swing(frequency, phase=0.0):
    """A sine whose frequency may change from sample to sample."""
    return np.sin(2 * np.pi * np.cumsum(frequency) / RATE + phase)


def line(length, *points):
    """Straight lines through (time, value) points."""
    times, values = zip(*points)
    return np.interp(seconds(length), times, values)


def hit(length, attack=0.004, decay=0.2):
    """Rises quickly, dies away by itself, and is silent at its end."""
    t = seconds(length)
    return np.minimum(t / attack, 1) * np.exp(-np.maximum(t - attack, 0) / decay) * np.clip((length - t) / (0.2 * length), 0, 1)


def band(signal, low=None, high=None, steep=2):
    """Keeps what lies between two frequencies, with soft shoulders."""
    spectrum = np.fft.rfft(signal)
    f = np.fft.rfftfreq(len(signal), 1 / RATE)
    if low:
        spectrum *= 1 / np.sqrt(1 + (low / np.maximum(f, 1e-3)) ** (2 * steep))
    if high:
        spectrum *= 1 / np.sqrt(1 + (f / high) ** (2 * steep))
    return np.fft.irfft(spectrum, len(signal))


def mix(length, *parts):
    """Lays (start, signal) or (start, signal, volume) over each other."""
    whole = np.zeros(int(length * RATE))
    for start, signal, *volume in parts:
        first = int(start * RATE)
        room = len(whole) - first
        if room > 0:
            whole[first:first + len(signal)] += signal[:room] * (volume[0] if volume else 1)
    return whole


def room(signal, size=0.35, amount=0.15, seed=9):
    """The echo of a small, soft room."""
    tail = noise(size * 3, seed) * np.exp(-seconds(size * 3) / size)
    tail = band(tail, 200, 4500)
    tail /= np.sqrt(np.sum(tail ** 2))
    n = len(signal) + len(tail)
    echo = np.fft.irfft(np.fft.rfft(signal, n) * np.fft.rfft(tail, n), n)
    return np.concatenate([signal, np.zeros(len(tail))]) + amount * echo


def endless(signal, overlap=1.0):
    """Folds the end over the beginning, so that the sound goes round without a seam."""
    n = int(overlap * RATE)
    fade = np.sin(np.linspace(0, np.pi / 2, n))
    body = signal[:-n].copy()
    body[:n] = body[:n] * fade + signal[-n:] * np.cos(np.linspace(0, np.pi / 2, n))
    return body


def finish(signal, peak=0.5, fade=0.01):
    """No step at either end, no rumble, and the given height."""
    signal = band(signal, 25)
    n = min(int(fade * RATE), len(signal) // 4)
    if n:
        signal[:8] *= np.linspace(0, 1, 8)
        signal[-n:] *= np.linspace(1, 0, n)
    return signal * (peak / np.max(np.abs(signal)))


def voice(length, pitch, vowel, loudness, breath=0.02, seed=1):
    """A throat and a mouth. `pitch` in Hz, `vowel` three formants, `loudness`: points over time.

    Each is a list of (time, value); a vowel's value is a triple of frequencies."""
    pitch = line(length, *pitch)
    t = seconds(length)
    # No throat holds a note without trembling.
    drift = band(noise(length, seed), 2, 9)
    pitch = pitch * (1 + 0.006 * drift / np.std(drift) + 0.008 * np.sin(2 * np.pi * 5.2 * t))
    formants = [line(length, *[(time, values[i]) for time, values in vowel]) for i in range(3)]
    widths, heights = (90, 110, 160), (1.0, 0.55, 0.22)

    def mouth(f):
        return sum(h / (1 + ((f - centre) / w) ** 2) for centre, w, h in zip(formants, widths, heights)) + 0.004

    phase = 2 * np.pi * np.cumsum(pitch) / RATE
    tone = np.zeros(len(t))
    for k in range(1, int(5000 / pitch.min()) + 1):
        f = k * pitch
        tone += np.where(f < 5000, mouth(f) / k ** 0.9, 0) * np.sin(k * phase)
    air = band(noise(length, seed + 1), 700, 4000)
    return (tone / np.max(np.abs(tone)) + breath * air) * line(length, *loudness)
