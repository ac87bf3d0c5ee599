"""Runs every check of the project side by side and ends with "N passed, N failed".

Started by ./test; with --quick it leaves out the villages that are played for days, with --light also the unit tests
and whatever only the tests' build finds, with --luck N chance falls another way in all scripts. A check is a unit test, a script of tests/drive, the check of the content, or a rule for
the code: which rooms may include which, and that the plans, sounds, menus, texts and flags exist which it names.
"""
import argparse
import glob
import os
import re
import subprocess
import sys
import tempfile
import time
from concurrent.futures import ThreadPoolExecutor

from content import named_by_code
from content.named_by_code import source_code

UNIT_TESTS = "build/test/tests"
TIME_LIMIT = 3600  # seconds in which one process ran or slept; those in which it waited for a processor don't count
LINES_SHOWN = 60
# How a crash begins, whatever is printed after it.
CRASH = re.compile(r"ERROR: \w+Sanitizer|runtime error:|terminate called|Segmentation fault")
ENVIRONMENT = {
    **os.environ,
    "SDL_VIDEODRIVER": "offscreen",
    "ALSOFT_DRIVERS": "null",
    # The search for leaks guesses where memory of threads from loaded libraries begins, and crashes on a wrong guess.
    "LSAN_OPTIONS": "suppressions=tools/leaks.txt:print_suppressions=0:intercept_tls_get_addr=0",
}
# The graphics driver is unloaded before the search for leaks, which then can't tell its leaks from ours.
WITHOUT_LEAK_SEARCH = {**ENVIRONMENT, "ASAN_OPTIONS": "detect_leaks=0"}
# What a room below the game may include; everything else may include everything.
MAY_INCLUDE = {"engine": ("engine/",), "services": ("engine/", "services/")}
# The same for the headers of those that all rooms of the game stand on.
HEADERS_MAY_INCLUDE = {
    "foundation": ("engine/", "services/", "foundation/"),
    "data": ("engine/", "services/", "foundation/", "data/"),
    "persistence": ("engine/", "services/", "foundation/", "data/", "persistence/"),
}
# Objects ask villagers and tell them by the words of People.h and PeopleAtWork.h.
# What the save has to say or ask goes through persistence/Windows.h.
MAY_NOT_INCLUDE = {**dict.fromkeys(("buildings", "nature", "puzzles"), "villagers/Villager.h"), "persistence": "screen/"}


def processors():
    """How many of them this program may use: a container or `taskset` may leave it fewer than the machine has."""
    count = len(os.sched_getaffinity(0))
    try:
        with open("/sys/fs/cgroup/cpu.max", encoding="ascii") as limit:
            share, period = limit.read().split()
        return count if share == "max" else max(1, min(count, round(int(share) / int(period))))
    except OSError:
        return count


def seconds_in_line(process):
    """How long it was ready to run while others had the processors. 0 where the system doesn't count that."""
    try:
        with open(f"/proc/{process.pid}/schedstat", encoding="ascii") as times:
            return int(times.read().split()[1]) / 1e9
    except (OSError, IndexError):
        return 0


def run(command, environment=ENVIRONMENT):
    """The exit code (None if it hung) and all that was printed."""
    begin = time.monotonic()
    process = subprocess.Popen(command, env=environment, stdin=subprocess.DEVNULL, stdout=subprocess.PIPE, stderr=subprocess.STDOUT)
    while True:
        try:
            output, _ = process.communicate(timeout=10)
            return process.returncode, output.decode(errors="replace")
        except subprocess.TimeoutExpired:
            if time.monotonic() - begin - seconds_in_line(process) > TIME_LIMIT:
                process.kill()
                output, _ = process.communicate()
                return None, output.decode(errors="replace") + f"\nstopped, since it ran or slept for {TIME_LIMIT} seconds\n"


def shown(output):
    """The faulty line of a crash stands above all that it drags along; otherwise the end tells most."""
    lines = output.strip().splitlines()
    crash = next((i for i, line in enumerate(lines) if CRASH.search(line)), None)
    if len(lines) <= LINES_SHOWN:
        return lines
    if crash is None or len(lines) - crash <= LINES_SHOWN:
        return ["..."] + lines[-LINES_SHOWN:]
    return lines[crash:crash + LINES_SHOWN] + ["..."]


def run_unit_tests(names):
    """Results of these unit tests as (name, passed, output). A crash costs one test, not those after it."""
    results = []
    while names:
        code, output = run([UNIT_TESTS, "--gtest_filter=" + ":".join(names)])
        # Seldom the search for leaks itself crashes, over a thread that is just ending. It gets another try.
        if "LeakSanitizer has encountered a fatal error" in output:
            code, output = run([UNIT_TESTS, "--gtest_filter=" + ":".join(names)])
        parts = re.split(r"^\[ RUN      \] (\S+)\n", output, flags=re.M)
        seen = set()
        for name, text in zip(parts[1::2], parts[2::2]):
            seen.add(name)
            passed = re.search(r"^\[ +(OK|SKIPPED) +\]", text, flags=re.M) is not None
            results.append((name, passed, text))
        left = [name for name in names if name not in seen]
        if not seen or (code != 0 and not left and all(passed for _, passed, _ in results)):
            results.append(("the end of the unit tests", False, output[-5000:]))
            break
        names = left
    return results


def unit_test_jobs(wanted):
    _, listing = run([UNIT_TESTS, "--gtest_list_tests"])
    names, suite = [], ""
    for line in listing.splitlines():
        if line.startswith("  "):
            names.append(suite + line.split()[0])
        elif re.match(r"\S+\.(\s|$)", line):
            suite = line.split()[0]
    names = [name for name in names if wanted in name and ".DISABLED_" not in name]
    shards = min(processors(), max(1, len(names) // 4))
    return [lambda names=names[i::shards]: run_unit_tests(names) for i in range(shards)] if names else []


def played_by_others(scripts):
    """Scripts that are a part of others (`play village.txt`) are played there."""
    parts = set()
    for script in scripts:
        with open(script, encoding="utf-8") as text:
            parts.update(os.path.join(os.path.dirname(script), part) for part in re.findall(r"^play (\S+)", text.read(), flags=re.M))
    return parts


def command_job(name, command):
    def job():
        code, output = run(command, WITHOUT_LEAK_SEARCH)
        return [(name, code == 0, output)]
    return job


def script_job(program, script, luck):
    """A script that says "Played twice" has to print the same when it has one line more, since none changes what follows."""
    with open(script, encoding="utf-8") as source:
        text = source.read()

    def play(path):
        return run([program, "--drive", path, "--luck", luck], WITHOUT_LEAK_SEARCH)

    def job():
        code, output = play(script)
        if code == 0 and "Played twice" in text:
            # Beside the script, whose parts are found there.
            with tempfile.NamedTemporaryFile("w", dir=os.path.dirname(script), prefix=".", suffix=".txt", encoding="utf-8") as longer:
                longer.write("# one line more\n" + text)
                longer.flush()
                again = play(longer.name)
            if again != (code, output):
                code, output = 1, f"{output}\nThe second time it said:\n{again[1]}"
        return [(script, code == 0, output)]
    return job


def check_includes():
    faults = []
    rules = [(f"src/{room}/", "", allowed) for room, allowed in MAY_INCLUDE.items()]
    rules += [(f"src/{room}/", ".h", allowed) for room, allowed in HEADERS_MAY_INCLUDE.items()]
    for room, ending, allowed in rules:
        for path, text in source_code().items():
            if path.startswith(room) and path.endswith(ending):
                faults += [f"{path}: must not know {included}\n" for included in re.findall(r'^\s*#include "([^"]+)"', text, flags=re.M)
                           if not included.startswith(allowed)]
    for room, header in MAY_NOT_INCLUDE.items():
        faults += [f"{path}: must not know {header}\n" for path, text in source_code().items()
                   if path.startswith(f"src/{room}/") and f'#include "{header}' in text]
    return [("rooms include only what they may know", not faults, "".join(faults))]


# Texts get better; names stay. Only the windows for developers have no objects that could be named.
TAPS_BY_TEXT = re.compile(r'^\s*(?:try )?(?:tap|look|hold|drag|bring) .*"', re.M)


def check_taps():
    faults = []
    for path in sorted(glob.glob("tests/drive/*.txt")):
        with open(path, encoding="utf-8") as source:
            text = source.read()
        if not re.search(r"^tools$", text, flags=re.M):
            faults += [f"{path}: {line.strip()}: name the object; -v tells what a tap reaches\n" for line in TAPS_BY_TEXT.findall(text)]
    return [("scripts tap what is named", not faults, "".join(faults))]


def main():
    options = argparse.ArgumentParser(prog="./test")
    options.add_argument("wanted", nargs="?", default="", help="only tests whose name contains it")
    options.add_argument("--quick", action="store_true", help="without the villages that are played for days")
    options.add_argument("--light", action="store_true", help="only scripts and content, quickly, with the build of ./play")
    options.add_argument("--luck", type=int, default=0, help="chance falls another way in every script")
    chosen = options.parse_args()
    quick, wanted = chosen.quick or chosen.light, chosen.wanted
    program = "build/play/hearthfolk" if chosen.light else "build/test/hearthfolk"
    # Those that take minutes begin first, or everybody waits for them in the end.
    scripts = sorted(glob.glob("tests/drive/**/*.txt", recursive=True), key=lambda script: ("-days" not in script, script))
    parts = played_by_others(scripts)
    scripts = [script for script in scripts if script not in parts and (not quick or "-days" not in script)]
    others = [(script, script_job(program, script, str(chosen.luck))) for script in scripts]
    others += [("content check", command_job("content check", [program, "--check-content"])), *named_by_code.CHECKS,
               ("includes", check_includes), ("taps", check_taps)]
    others += [("content's island", command_job("island layout", [sys.executable, "tools/island/check_layout.py"])),
               ("content's plans", command_job("plans are made from their text", [sys.executable, "tools/content/plans.py", "--check"]))]
    jobs = [job for name, job in others if wanted in name] + ([] if chosen.light else unit_test_jobs(wanted))

    passed = failed = 0
    with ThreadPoolExecutor(processors()) as pool:
        for results in pool.map(lambda job: job(), jobs):
            for name, good, output in results:
                passed += good
                failed += not good
                if not good:
                    print(f"FAILED {name}", *shown(output), "", sep="\n", flush=True)
    print(f"{passed} passed, {failed} failed")
    return 0 if passed and not failed else 1


sys.exit(main())
