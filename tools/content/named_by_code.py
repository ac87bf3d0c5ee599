"""Finds what code and content say to each other in vain: plans, sounds, menus, texts, things and flags that don't exist, and
texts whose places nobody fills. `./play --check-content` prints it after what the program finds by itself; ./test counts it."""
import csv
import difflib
import functools
import glob
import json
import os
import re
import sys


@functools.cache
def source_code():
    """The text of each file of the program. Many small searches need all of it."""
    code = {}
    for path in sorted(glob.glob("src/**/*.*", recursive=True)):
        with open(path, encoding="utf-8") as source:
            code[path] = source.read()
    return code


COMMENTS = re.compile(r"(?:^|(?<=\s))//.*", re.M)


@functools.cache
def spoken_code():
    """The text of each file without its comments."""
    return {path: COMMENTS.sub("", text) for path, text in source_code().items()}


def arguments(text, start):
    """What stands in the bracket that opens there, split at its commas."""
    parts, depth, begin = [], 0, start + 1
    for sign in re.compile(r'"(?:[^"\\\n]|\\.)*"|[(\[{}\]),]').finditer(text, start):
        if sign[0] in ("(", "[", "{"):
            depth += 1
        elif sign[0] in (")", "]", "}"):
            depth -= 1
        if depth == 0 or (depth == 1 and sign[0] == ","):
            parts.append(text[begin:sign.start()].strip())
            begin = sign.end()
        if depth == 0:
            break
    return parts


def check_settings():
    """What the backend sets for the game has to be a word that the code asks for."""
    with open("content/backend/titledata.json", encoding="utf-8") as source:
        words = list(json.load(source))
    with open("content/backend/remote-settings.json", encoding="utf-8") as source:
        for resource, attributes in json.load(source)["resources"].items():
            words += [resource, *attributes]
    code = "".join(source_code().values())
    # The code adds the platform to some.
    faults = [f"nobody reads {word}\n" for word in words if f'"{word}"' not in code and f'"{word.removesuffix("GP")}"' not in code]
    return [("settings of the backend are read", not faults, "".join(faults))]


# How code names a plan: in a call, or in a row of a table.
PLAN_NAMES = re.compile(r'(?:SetIdlePlan|TakeUp|DoFirst|PairWith|GetIdlePlan)\((?:[^"();]|\(\))*"(\w[\w-]*)"[,)]|[pP]lan(?:WithoutReservoir)? = "(\w[\w-]*)"[,}]')

# A row of what an object takes: the plan of who brings it.
TAKING_PLANS = re.compile(r'\bTakes<[^;{}]*?>\([^,()]*, "([\w-]+)"\)')

# Whole bodies, since an object that villagers are dropped on decides there which plan they take up.
DECIDES_PLAN = re.compile(r"^( *)[^\n;]*\bDecidePlan\([^;{]*?(?:\{([^\n]*)\}$|\{\n(.*?)\n\1\}$)", re.S | re.M)


def decided_plans(source):
    """The plans that DecidePlan returns by name, without those that it puts together."""
    names = []
    for _, line, body in DECIDES_PLAN.findall(source):
        for answer in re.findall(r"\breturn\b([^;]*);", line + body):
            answer = re.sub(r"\((?:[^()]|\([^()]*\))*\)", "", answer)
            names += filter(None, re.findall(r'"([^"]*)"', re.sub(r'(?:[!=]=|\+) *"[^"]*"', "", answer)))
    return names


# Those with "#" have the villager's voice in its place, which may be a man's or a woman's.
SOUND_NAMES = re.compile(r'\b(?:PlayEffect|PlaySound)\("([^"]+)"|"(\w+_#)"')

MENU_NAMES = re.compile(r'\bmenuId = "(\w+)"|\bMenuController::Show\("(\w+)"')

# What shows, and what a villager thinks who is sent away.
TEXT_NAMES = re.compile(r'\bLocalize\("([^"]+)"[,)]|\bRefuse\([^()]*"\w+", "(\w+)"\)|\b[rR]efusal(?: = )?\{(?:[^",{}]*\? )?"(\w+)"(?: : "(\w+)")?')


# What villagers think, and why they give up: every word of the call may be the text.
THOUGHTS = re.compile(r"\b(?:Think|GiveUp)\([^;]*;")
REFUSALS = re.compile(r'\bShowRefusal\([^;]*?"(\w+)"(?:, "(\w+)")?\)')

# What shows in the bubble over somebody's head.
BUBBLE_NAMES = re.compile(r'\bShowBubble\("(\w+)"\)|\b[rR]efusal(?: = )?\{[^{}]*, "(\w+)"\}')

# What takes the name of a thing, and the place of that name in the call.
THINGS_IN_CALLS = dict.fromkeys(("Away", "Carry", "GainItem", "GetCraftingItem", "GetInventoryItem", "GetItemCount", "GetServerInventoryItem",
                                 "GetServerInventoryItemCount", "HandOver", "HasCarryingObject", "IsServerInventoryItemAcquired", "Keeps", "PutIntoBowl",
                                 "ReportGathered", "SendOut", "SetCarrying", "SetItem", "Spent", "Takes", "UseItem", "VillagerInteractingIsCarrying",
                                 "Wants"), 0) | {"Carries": 1, "Gain": 0, "HandleGive": 1}
CALLS_WITH_THINGS = re.compile(rf"\b({'|'.join(THINGS_IN_CALLS)})(?:<[^;{{}}()]*>)?\(")
OTHER_THINGS = re.compile(r'\b(?:item|itemId|thing) [!=]= "(\w+)"|\.(?:gives|takes) = \{"(\w+)"\}|\bThing\(\)[^;]*"(\w+)";')
CONSTANTS = re.compile(r'(?:\* ?|const std::string )(\w+) = "(\w+)"')
RESOURCES = re.compile(r'"(\w+)_(r[a-z]+)"')


def named_things(text):
    """In calls, in comparisons, and whatever sounds like a resource, wherever it stands."""
    constants = dict(CONSTANTS.findall(text))
    names = found(OTHER_THINGS, text)
    for call in CALLS_WITH_THINGS.finditer(text):
        given = arguments(text, call.end() - 1)
        if len(given) > THINGS_IN_CALLS[call[1]]:
            name = given[THINGS_IN_CALLS[call[1]]]
            if " + " not in name:
                names.update(re.findall(r'"(\w+)"', name) or filter(None, [constants.get(name)]))
    return names | {f"{name}_{ending}" for name, ending in RESOURCES.findall(text) if difflib.SequenceMatcher(None, ending, "resource").ratio() > 0.75}


def known_things():
    """What is gathered, made, collected or bought, what plans have people carry, and what shows in their hands."""
    names = {os.path.basename(path).removesuffix(".svg") for path in glob.glob("content/art/items/*.svg")}
    for sheet in ("crafting", "collectibles"):
        with open(f"content/bundles/gameconfigs/{sheet}.csv", encoding="utf-8", newline="") as source:
            names.update(row[3] for row in csv.reader(source) if row[2:3] == ["id"])
    with open("content/backend/catalogue.json", encoding="utf-8") as source:
        names.update(good["id"] for good in json.load(source))
    with open("content/bundles/gameconfigs/idleplans.json", encoding="utf-8") as source:
        names.update(step.get("extra") for plan in json.load(source) for step in plan["steps"] if step["action"] in ("carry", "give"))
    return names


def found(names, text):
    return {name for groups in names.findall(text) for name in groups if name}


def named_texts(text):
    names = {name.strip() for name in found(TEXT_NAMES, text)} | {reason for _, reason in REFUSALS.findall(text) if reason}
    return names.union(*(re.findall(r'"(\w+)"', call) for call in THOUGHTS.findall(text)))


def named_bubbles(text):
    return found(BUBBLE_NAMES, text) | {icon for icon, _ in REFUSALS.findall(text)}


def named_plans(text):
    return found(PLAN_NAMES, text) | set(decided_plans(text)) | set(TAKING_PLANS.findall(text))


def named_sounds(text):
    return {name.replace("#", voice) for name in found(SOUND_NAMES, text) for voice in ("male", "female")}


def first_cells(path):
    with open(path, encoding="utf-8", newline="") as source:
        return {row[0] for row in csv.reader(source) if row}


def check_names():
    """What code names in vain leaves a villager standing about or a player before a bare key, and nothing else tells."""
    with open("content/bundles/gameconfigs/idleplans.json", encoding="utf-8") as source:
        plans = {plan["id"] for plan in json.load(source)}
    with open("content/bundles/audio/Audio.json", encoding="utf-8") as source:
        sounds = {sound.get("EffectCollection") for sound in json.load(source)["def"]}
    menus = {os.path.basename(path).removesuffix(".json") for path in glob.glob("content/templates/menus/*.json")}
    texts = first_cells("content/texts/english.csv") | first_cells("content/bundles/survival/Localization.csv")
    bubbles = {os.path.basename(path).removeprefix("InfoBubble-").removesuffix(".svg") for path in glob.glob("content/art/icons/InfoBubble-*.svg")}
    results = []
    for kind, named, known in (("plan", named_plans, plans), ("sound", named_sounds, sounds), ("menu", lambda text: found(MENU_NAMES, text), menus),
                               ("bubble", named_bubbles, bubbles),
                               ("text", named_texts, texts), ("thing", named_things, known_things())):
        faults = [f"{path}: there is no {kind} {name}\n" for path, text in spoken_code().items() for name in sorted(named(text) - known)]
        results.append((f"{kind}s that code names exist", not faults, "".join(faults)))
    return results


# The places of texts whose keys the code puts together, or that say less than the code offers.
PLACES = {
    r"AP_(Lavastone|TechPoints)_NotEnough_(Msg|NoStore)": "0", "AP_AdFail_Msg": "", "AP_NetworkFail_Msg": "01", "AP_Reincarnation_Max_Title": "0",
    "AP_Scenario(Started|Ended)": "0", "BonusItem_research": "", "ChristmasEvent_DayLeft": "", "Currency_MaxLabel": "0",
    r"Garden_\w+_Time": "0", "LNResourceReady_Desc": "0", "Loading_CatchingUp": "", "Potions_(Aging|Curing|Health)_Msg": "0", "Sale_Time(Left|Remaining)": "0",
    "Survival_(SaveSlotDescription|SlotUnlock)": "01", "Timer_Days": "23",
}


def filled_places(text):
    """The places, as "01", that the code fills in each text that it names."""
    places = {}
    for call in re.finditer(r"\bLocalize\(", text):
        key, *values = arguments(text, call.end() - 1)
        if values and values[0].startswith("{"):
            if re.fullmatch(r"\w+", key):
                # Set before, or given to a small function.
                said = re.findall(rf"\b{key} = ([^;]*);", text)
                for helper in re.findall(rf"\b(\w+)(?: = \[[^]]*\])?\((?:const char\*|const std::string&|std::string_view) {key}\b", text[:call.start()])[-1:]:
                    said += [arguments(text, use.end() - 1)[0] for use in re.finditer(rf"\b{helper}\(", text)]
                key = " ".join(said)
            count = len(arguments(values[0], 0))
            places.update((name.strip(), "0123456789"[:count]) for name in re.findall(r'"([^"]*)"', key))
    return places


def check_places():
    """A text that lost its [0] hides what the code puts there, and a place that nobody fills shows as it is written."""
    filled = {}
    for text in spoken_code().values():
        filled |= filled_places(text)
    faults = []
    for path in [*sorted(glob.glob("content/texts/*.csv")), "content/bundles/survival/Localization.csv"]:
        with open(path, encoding="utf-8", newline="") as source:
            for key, *languages in filter(None, csv.reader(source)):
                wanted = next((places for pattern, places in PLACES.items() if re.fullmatch(pattern, key)), filled.get(key, ""))
                for text in filter(None, languages):
                    there = set(re.findall(r"\[(\d)\]", text))
                    faults += [f"{path}: {key}: has no [{place}], where the code puts something in\n" for place in sorted(set(wanted) - there)]
                    faults += [f"{path}: {key}: nobody fills [{place}]\n" for place in sorted(there - set(wanted))]
    return [("texts have the places that code fills", not faults, "".join(faults))]


# How tutorials name a flag: behind these keys of their sheet, or as what a step waits for.
FLAG_KEYS = {"flag include", "flag exclude", "auto complete"}


def check_flags():
    """A tutorial or an event of the island that waits for a flag which nobody raises never begins, or never ends."""
    flags, by_flag = set(), False
    for name in ("Tutorials", "islandevents"):
        with open(f"content/bundles/gameconfigs/{name}.csv", encoding="utf-8", newline="") as source:
            rows = list(csv.reader(source))
        for row in rows:
            cells = [cell for cell in row if cell and cell != "[entry]"]
            key, value = cells if len(cells) == 2 else ("", "")
            if key == "trigger type":
                by_flag = value in ("trigger", "retrigger")
            if key in FLAG_KEYS or (key == "trigger from" and by_flag):
                flags.update(value.split(";"))
            if key == "complete":
                flags.update(re.findall(r"flag(?:retrig)?:(\w+)", value))
    code = "".join(text for path, text in source_code().items() if path.endswith(".cpp"))
    with open("content/bundles/gameconfigs/islandevents.csv", encoding="utf-8") as source:
        code += re.sub(r"trigger_(\w+)", r'"\1"', source.read())
    # "castaways Started": the code adds the last word to the scenario's name.
    endings = {flag: flag[flag.find(" "):] if " " in flag else flag for flag in flags}
    faults = [f"nobody raises {flag}\n" for flag, ending in sorted(endings.items()) if f'"{flag}"' not in code and f'"{ending}"' not in code]
    return [("flags that tutorials and events name exist", not faults, "".join(faults))]


# By the names under which ./test knows them.
CHECKS = [("content named by code", check_names), ("content's places in texts", check_places), ("content's flags", check_flags), ("content's settings", check_settings)]


def main():
    faults = "".join(output for _, check in CHECKS for _, _, output in check())
    print(f"{faults}{faults.count(chr(10))} faults in what the code names")
    return 1 if faults else 0


if __name__ == "__main__":
    sys.exit(main())
