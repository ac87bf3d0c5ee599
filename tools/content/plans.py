#!/usr/bin/env python3
"""Writes the villagers' plans ("idleplans") from plans.txt, whose head explains the notation. With --check it only tells
whether that has been done."""
import json
import pathlib
import re
import sys

HERE = pathlib.Path(__file__).parent
TARGET = HERE.parents[1] / "content/bundles/gameconfigs/idleplans.json"
SKILLS = {"farming", "breeding", "research", "construction", "healing", "crafting"}
PRACTICE_CHANCE = 70
# What work sounds like, by the clip that shows it.
HEARD = {"hammer": "hammer", "heavyhammer": "heavyhammer", "anvil": "anvil", "chop": "chop", "saw": "saw", "dig": "dig", "plant": "dig", "pickaxe": "chop", "gather": "gather", "weave": "gather",
         "pick_fruit": "pick", "fish": "fish", "pour": "pour", "wash": "wash", "sieve": "wash", "stir": "stir", "grind": "stir", "sweep": "sweep", "polish": "sweep",
         "paint": "sweep", "write": "write", "researching": "study"}


def spread(words):
    """Takes a "~x,y" out of the words."""
    for word in words:
        if word.startswith("~"):
            words.remove(word)
            x, y = word[1:].split(",")
            return {"randX": int(x), "randY": int(y)}
    return {}


def timed(action, words):
    time, _, extra_time = words[0].partition("+")
    step = {"action": action, "timer": float(time) if "." in time else int(time)}
    if extra_time:
        step["randTimer"] = int(extra_time)
    if len(words) > 1:
        step["extra"] = words[1].replace("|", ";")
    return step


def walk(words, places):
    """To the object at hand, to a named object, to one of several ("a|b") or to a place of the map."""
    step = {"action": "move", "xLoc": -1, "yLoc": -1} | spread(words)
    gait = words.pop() if words and words[-1] in ("run", "crawl", "forced") else None
    if words:
        target = words[0]
        if target in places:
            step = step | places[target]
        elif "|" in target:
            step = step | {"action": "goto", "randomObject": target.split("|")}
        else:
            step = step | {"action": "goto", "intObject": target}
    return step | ({"extra": gait} if gait else {})


def advance(words):
    step = {"action": "advance", "extra": "object"}
    for word in words:
        step["intObject" if word.startswith("@") else "extra"] = word.lstrip("@")
    return step


def give(words):
    step = {"action": "give"}
    if ">" in words:
        step["intObject"] = words[words.index(">") + 1]
        words = words[:words.index(">")]
    return step | ({"extra": words[0]} if words else {})


def heard(step):
    """Work between the start and the end of its sound. Of clips that sound differently the plan draws one, so that everybody hears what they do."""
    clips = step.get("extra", "").split(";")
    sounds = [HEARD.get(clip) for clip in clips]
    if not any(sounds):
        return [step]
    steps = []
    if len(set(sounds)) == 1:
        steps = [{"action": "sound", "extra": sounds[0]}, step]
    else:
        for i, (clip, sound) in enumerate(zip(clips, sounds)):
            left = len(clips) - i - 1
            if left:
                steps.append({"action": "logic", "skipStepCount": 3, "skipStepChance": round(100 * left / (left + 1))})
            steps += [{"action": "sound"} | ({"extra": sound} if sound else {}), step | {"extra": clip} | ({"skipStepCount": 3 * left, "skipStepChance": 100} if left else {})]
    return steps + [{"action": "sound"}]


def steps_of(text, places, skilled):
    steps = []
    starts = []  # where each written step begins: work that is heard takes several
    for part in filter(None, (piece.strip() for piece in text.split(";"))):
        part, _, message = part.partition(" says ")
        word, *words = part.split()
        chance = PRACTICE_CHANCE if word == "practise" else None
        if word == "maybe":
            chance, word, *words = int(words[0]), *words[1:]
        if chance is not None:
            # The step before it jumps over this one now and then.
            steps[-1] |= {"skipStepCount": 2, "skipStepChance": 100 - chance}
        starts.append(len(steps))
        if word == "go":
            step = walk(words, places)
        elif word == "goto":
            step = {"action": "goto", "xLoc": -1, "yLoc": -1} | ({"extra": words[0]} if words else {})
        elif word == "wander":
            step = {"action": "wander"} | spread(words) | ({"extra": words[0]} if words else {})
        elif word in ("work", "hide", "show", "nothing", "disappear", "attack", "transform"):
            step = timed(word, words)
            if word == "work" and skilled:
                step["speedAffected"] = True
        elif word == "advance":
            step = advance(words)
        elif word == "give":
            step = give(words)
        elif word == "practise":
            step = {"action": "learn", "extra": words[0] + "_forced"}
        elif word == "again":
            step = {"action": "logic", "skipStepCount": starts[-1 - int(words[1])] - len(steps), "skipStepChance": int(words[0])}
        elif word == "end":
            step = {"action": "abort"}
        elif word == "decide":
            step = {"action": "decision"}
        elif word == "carry" and "<" in words:
            step = {"action": "carry", "extra": words[0], "intObject": words[2]}
        elif word in ("carry", "learn", "sound", "effect", "animation", "logic", "heal", "breed", "embrace", "appear"):
            step = {"action": word} | ({"extra": " ".join(words)} if words else {})
        else:
            raise SystemExit(f"plans.txt: unknown step '{part}'")
        step |= {"message": message} if message else {}
        steps += heard(step) if word == "work" and chance is None else [step]
    return steps


def read(text):
    places, plans = {}, []
    for line in text.splitlines():
        line = re.sub(r"(^|\s)#.*", "", line).rstrip()
        if line.startswith("place "):
            _, name, point, *rest = line.split()
            x, y = point.split(",")
            places[name] = {"xLoc": int(x), "yLoc": int(y)} | spread(rest)
        elif line and not line[0].isspace():
            plans.append((line, []))
        elif line:
            plans[-1][1].append(line)
    return places, [(head, ";".join(steps)) for head, steps in plans]


def variants(head, body):
    """"{a,b,c}" stands for as many plans, the same place of every list in each."""
    lists = [found.split(",") for found in re.findall(r"\{([^{}]*)\}", head + body)]
    if len({len(words) for words in lists}) > 1:
        raise SystemExit(f"plans.txt: lists of different length at {head}")
    for i in range(len(lists[0]) if lists else 1):
        pick = lambda text: re.sub(r"\{([^{}]*)\}", lambda found: found[1].split(",")[i], text)
        yield pick(head), pick(body)


def plan(head, body, places):
    name, *words = head.split()
    record = {"id": name}
    while words:
        word = words.pop(0)
        if word in SKILLS:
            record["applicableSkill"] = word
        elif word == "says":
            record["messageId"] = words.pop(0)
        elif word == "dislikes":
            record["applicableDislikes"] = [words.pop(0)]
            record["dislikeChance"] = int(words.pop(0))
        else:
            raise SystemExit(f"plans.txt: unknown word '{word}' at {name}")
    try:
        record["steps"] = steps_of(body, places, "applicableSkill" in record)
    except (ValueError, IndexError) as fault:
        raise SystemExit(f"plans.txt: {name}: {fault}")
    if not record["steps"]:
        raise SystemExit(f"plans.txt: {name} has no steps")
    return record


def main():
    places, sources = read((HERE / "plans.txt").read_text())
    plans = [plan(*variant, places) for source in sources for variant in variants(*source)]
    names = [record["id"] for record in plans]
    for name in {name for name in names if names.count(name) > 1}:
        raise SystemExit(f"plans.txt: {name} stands twice")
    blocks = []
    for record in plans:
        head = json.dumps({key: value for key, value in record.items() if key != "steps"})[:-1]
        steps = ",\n   ".join(json.dumps(step) for step in record["steps"])
        blocks.append(f' {head}, "steps": [\n   {steps}]}}')
    text = "[\n" + ",\n".join(blocks) + "\n]\n"
    if "--check" in sys.argv:
        sys.exit(None if text == TARGET.read_text() else "plans.txt says otherwise than the game's plans: run python3 tools/content/plans.py")
    TARGET.write_text(text)
    print(len(plans), "plans")


main()
