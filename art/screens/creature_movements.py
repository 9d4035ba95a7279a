"""How things move on the screens of eggs and creatures. A machine's curves name nodes of the screen or widget that plays it."""
from parts import clean, save_json, written


def curve(path, value, keys):
    return {"path": path, "value": value, "keys": keys}


def state(name, length, curves=(), loops=False, then=None, events=()):
    clip = {
        "length": length, **({"loops": True} if loops else {}), **({"curves": list(curves)} if curves else {}),
        **({"events": list(events)} if events else {})
    }
    made = {"name": name, "clip": clip}
    if then:
        made["transitions"] = [{"to": then, "after": 1}]
    return made


def machine(name, parameters, states, triggers=None):
    """Whatever it shows, a trigger leads to the state of its name, or to the one that `triggers` names."""
    led = [{"to": (triggers or {}).get(key, key), "when": [key]} for key, kind in parameters.items() if kind == "Trigger"]
    save_json("Animation/" + name, None, written(clean({"parameters": parameters, "states": states, "fromAny": led})) + "\n")


# ---- eggs and training


def hatchery():
    """Where a nest opens, the lock trembles, the boards fall, and light shines on it. A pressed arrow swells."""
    rest = [
        curve("Lock", "scale", [[0, 1, 1, 1]]),
        curve("Lock", "angles", [[0, 0, 0, 0]]),
        curve("Glow", "color", [[0, 1, 0.95, 0.7, 0]]),
        curve("Boards", "anchoredPosition", [[0, 0, 14]]),
        curve("Boards", "alpha", [[0, 1]])
    ]
    shake = [[0, 0, 0, 0]] + [[0.1 * i, 0, 0, 14 * (-1)**i] for i in range(1, 8)] + [[0.8, 0, 0, 0]]
    machine("HatcheryUnlock", {"Unlock": "Trigger"}, [
        state("Unlock_Farm_Idle", 1, rest, loops=True),
        state("Unlock", 2.1, [
            curve("Lock", "angles", shake),
            curve("Lock", "scale", [[0, 1, 1, 1], [0.8, 1, 1, 1], [0.95, 1.4, 1.4, 1], [1.15, 0, 0, 1]]),
            curve("Boards", "anchoredPosition", [[0, 0, 14], [1.1, 0, 14], [1.25, 0, 36], [1.7, 0, -160]]),
            curve("Boards", "alpha", [[0, 1], [1.3, 1], [1.7, 0]]),
            curve("Glow", "color", [[0, 1, 0.95, 0.7, 0], [0.9, 1, 0.95, 0.7, 0], [1.2, 1, 0.95, 0.7, 1], [2.1, 1, 0.95, 0.7, 0]])
        ])
    ])
    nudge = lambda who: [curve(who, "scale", [[0, 1, 1, 1], [0.08, 1.18, 1.18, 1], [0.25, 1, 1, 1]])]
    machine("HatcheryArrows", {"GoLeft": "Trigger", "GoRight": "Trigger"}, [
        state("ArrowIdle", 1, loops=True),
        state("GoLeft", 0.25, nudge("GoLeft"), then="ArrowIdle"),
        state("GoRight", 0.25, nudge("GoRight"), then="ArrowIdle")
    ])


def diary():
    """The next day's card comes up from below as the old one leaves."""
    still = [curve("LogBattleItem01", "anchoredPosition", [[0, 0, 0]]), curve("LogBattleItem02", "anchoredPosition", [[0, 0, -460]])]
    change = [
        curve("LogBattleItem01", "anchoredPosition", [[0, 0, 0], [0.12, 0, 14], [0.4, -1000, 14]]),
        curve("LogBattleItem02", "anchoredPosition", [[0, 0, -460], [0.2, 0, -460], [0.45, 0, 16], [0.55, 0, 0]])
    ]
    machine("TrainingLog", {"Replace": "Trigger"},
            [state("LogReplace_02", 1, still, loops=True),
             state("LogReplace_01", 0.6, change, then="LogReplace_02")], {"Replace": "LogReplace_01"})


def track():
    """The stones along which a creature in training hops lie on two pages."""
    half = 800  # so far to the right lies the track for its first page, and to the left for the second
    page = lambda x: [curve("Root", "anchoredPosition", [[0, x, 0]])]
    turn = lambda a, b: [curve("Root", "anchoredPosition", [[0, a, 0], [0.2, a, 0], [0.9, b * 1.03, 0], [1.05, b, 0]])]
    both = [
        curve("Root/CheckPoint01", "anchoredPosition", [[0, -half, -24]]),
        curve("Root/CheckPoint02", "anchoredPosition", [[0, half, -24]]),
        curve("Root/CheckPoint01", "active", [[0, 1]]),
        curve("Root/CheckPoint02", "active", [[0, 1]])
    ]
    machine("TrainingTrack", {"Phase01": "Trigger", "Phase02": "Trigger", "InitPhase01": "Trigger"}, [
        state("MainScreen_01", 1, page(half), loops=True),
        state("MainScreen_02", 1.1,
              turn(half, -half) + both, then="MainScreen_03"),
        state("MainScreen_03", 1, page(-half), loops=True),
        state("MainScreen_04", 1.1,
              turn(-half, half) + both, then="MainScreen_01")
    ], {"Phase01": "MainScreen_02", "Phase02": "MainScreen_04", "InitPhase01": "MainScreen_03"})


def words_of_days():
    """What a day's play says at its end."""
    machine("PageWord", {}, [
        state(
            "Show", 1.7,
            [curve("", "scale", [[0, 0, 0, 1], [0.12, 0, 0, 1], [0.28, 1.15, 1.15, 1], [0.38, 1, 1, 1], [1.5, 1, 1, 1], [1.65, 0, 0, 1]])])
    ])


def choices():
    """Three cards pop up one after the other, and then what decides between them."""
    size = lambda i, keys: curve(f"Show/SelectEvent/Item{i + 1}", "scale", keys)
    pop = [
        size(i, [[0, 0, 0, 1], [0.1 * i + 0.1, 0, 0, 1], [0.1 * i + 0.3, 1.08, 1.08, 1], [0.1 * i + 0.4, 1, 1, 1]]) for i in range(3)
    ]
    rest = [size(i, [[0, 1, 1, 1]]) for i in range(3)]
    decide = lambda keys: [curve("Show/Buttons", "active", keys)]
    there = lambda keys, on: [curve("Show", "alpha", keys), curve("Show", "active", on)]
    away = there([[0, 1], [0.25, 0]], [[0, 1], [0.25, 0]])
    machine("TrainingChoice", {"EventStart": "Trigger", "EventEnd": "Trigger", "EventEnd02": "Trigger"}, [
        state("Hidden", 1, there([[0, 0]], [[0, 0]]), loops=True),
        state("EventStart", 0.7,
              there([[0, 0], [0.15, 1]], [[0, 1]]) + pop + decide([[0, 0], [0.59, 0], [0.6, 1]]), then="Open"),
        state("Open", 1,
              there([[0, 1]], [[0, 1]]) + rest + decide([[0, 1]]), loops=True),
        state("EventEnd", 0.25, away, then="Hidden"),
        state("EventEnd02", 0.25, away, then="Hidden")
    ])


def duel():
    """The duel by chance opens and closes."""
    opened = [curve("Machine/BG_Slot", "scale", [[0, 1, 1, 1]])]
    machine("TrainingDuel", {"sloton": "Trigger", "slotoff": "Trigger"}, [
        state("ActionRoot_00", 1, [curve("Machine/BG_Slot", "scale", [[0, 0, 0, 1]])], loops=True),
        state("ActionRoot_01", 0.45, [curve("Machine/BG_Slot", "scale", [[0, 0.4, 0, 1], [0.25, 1.06, 1.06, 1], [0.4, 1, 1, 1]])],
              then="ActionRoot_02"),
        state("ActionRoot_02", 1, opened, loops=True),
        state("ActionRoot_03", 0.3, [curve("Machine/BG_Slot", "scale", [[0, 1, 1, 1], [0.1, 1.06, 1.06, 1], [0.3, 0, 0, 1]])],
              then="ActionRoot_00")
    ], {"sloton": "ActionRoot_01", "slotoff": "ActionRoot_03"})


def success(name):
    """Bursts open, stands a moment, and is gone."""
    machine(name, {}, [
        state("Show", 1.7, [
            curve("Burst", "scale", [[0, 0, 0, 1], [0.18, 1.2, 1.2, 1], [0.3, 1, 1, 1], [1.4, 1.03, 1.03, 1], [1.7, 1.2, 1.2, 1]]),
            curve("Burst", "angles", [[0, 0, 0, -6], [1.7, 0, 0, 3]]),
            curve("Rays", "angles", [[0, 0, 0, 0], [1.7, 0, 0, 70]]),
            curve("", "alpha", [[0, 1], [1.4, 1], [1.7, 0]])
        ])
    ])


def rank():
    """The grade of a training pops when it rises."""
    pop = [[0, 1, 1, 1], [0.33, 0.1, 0.1, 1], [0.5, 1.45, 1.45, 1], [0.62, 0.92, 0.92, 1], [0.72, 1, 1, 1]]
    flash = [[0, 1, 0.89, 0.48, 0], [0.36, 1, 0.89, 0.48, 0], [0.5, 1, 0.89, 0.48, 1], [1.2, 1, 0.89, 0.48, 0]]
    turn = [[0, 0, 0, 0], [1.2, 0, 0, 60]]
    machine("RankUp", {"RankUp": "Trigger"}, [
        state("Idle", 1,
              [curve("Icon", "scale", [[0, 1, 1, 1]]), curve("Flash", "color", flash[:1])], loops=True),
        state("RankUp", 1.2,
              [curve("Icon", "scale", pop), curve("Flash", "color", flash),
               curve("Flash", "angles", turn)], then="Idle")
    ])


def meals():
    """Food flies into the mouth; what it was good for rises over the head."""
    seconds, eaten = 1.6, 0.7
    signs = (None, "hp", "attack", "magic", "defence", "ward", "speed", "time", "favorite")
    flight = [[0, 230, -150], [0.3, 170, 60], [eaten, 30, -30]]
    food = [
        curve("Food", "anchoredPosition", flight), curve("Food", "scale", [[0, 0.2, 0.2, 1], [0.2, 1.2, 1.2, 1], [eaten, 0.5, 0.5, 1]]),
        curve("Food", "alpha", [[0, 1], [eaten - 0.05, 1], [eaten, 0]])
    ]
    rises = [curve("Signs", "anchoredPosition", [[eaten, 0, 60], [seconds, 0, 170]]),
             curve("Signs", "alpha", [[eaten, 0], [eaten + 0.15, 1], [1.2, 1], [seconds, 0]])]
    hidden = [curve("Food", "alpha", [[0, 0]]), curve("Signs", "alpha", [[0, 0]])]
    sign = lambda name: [curve(f"Signs/Sign_{one}", "active", [[0, int(one == name)]]) for one in signs if one]
    names = [f"EggTraining_{i:02}" for i in range(len(signs))]
    machine("FeedEgg", {n: "Trigger" for n in names}, [state("Idle", 1, hidden, loops=True)] +
            [state(n, seconds, food + rises + sign(signs[i]), then="Idle") for i, n in enumerate(names)])


# ---- grown creatures, and treasures


def awakening():
    """All else goes dark; the creature stands in the light, and the star drops into its place."""
    drop = lambda who: [
        curve(f"LevelUp/{who}/Star", "scale", [[0, 3.4, 3.4, 1], [0.5, 3.4, 3.4, 1], [0.8, 0.86, 0.86, 1], [0.95, 1.12, 1.12, 1],
                                               [1.05, 1, 1, 1]]),
        curve(f"LevelUp/{who}/Star", "color", [[0, 1, 1, 1, 0], [0.5, 1, 1, 1, 0], [0.62, 1, 1, 1, 1]])
    ]
    hop = curve("Mob", "scale", [[0, 1, 1, 1], [0.8, 1, 1, 1], [0.92, 1.08, 0.92, 1], [1.1, 0.95, 1.08, 1], [1.3, 1, 1, 1]])
    turning = curve("Light", "angles", [[0, 0, 0, 0], [2, 0, 0, 40]])
    comes = curve("", "alpha", [[0, 0], [0.15, 1]])
    lands = lambda at_: [{"at": at_, "operation": "Play", "constant": "20805"}]
    which = lambda level_, class_: [curve("LevelUp", "active", [[0, level_]]), curve("ClassUp", "active", [[0, class_]])]
    states = [
        state("petuppopup_levelup_idle", 1,
              which(1, 0) + [curve(f"LevelUp/Star{i}/Star", "scale", [[0, 1, 1, 1]]) for i in (1, 2, 3)], loops=True)
    ]
    triggers = {}
    for i, word in enumerate(("01", "02", "03"), 1):
        states.append(state(f"petuppopup_levelup_{word}", 2, which(1, 0) + drop(f"Star{i}") + [hop, turning, comes], events=lands(0.8)))
        triggers[f"Star_{word}"] = f"petuppopup_levelup_{word}"
    burst = [
        curve("ClassUp/Star1/Star", "scale", [[0, 5, 5, 1], [0.7, 5, 5, 1], [1.05, 0.8, 0.8, 1], [1.25, 1.2, 1.2, 1], [1.4, 1, 1, 1]]),
        curve("ClassUp/Star1/Star", "color", [[0, 1, 1, 1, 0], [0.7, 1, 1, 1, 0], [0.85, 1, 1, 1, 1]])
    ]
    states.append(state("petuppopup_classup", 2.6, which(0, 1) + burst + [hop, turning, comes], events=lands(1.05)))
    triggers["Class_up"] = "petuppopup_classup"
    machine("Awakening", {name: "Trigger" for name in triggers}, states, triggers)


def intimacy():
    """It likes him even more."""
    machine("IntimacyUp", {"Pet_Intimacy": "Trigger"}, [
        state("Idle", 1, loops=True),
        state("Pet_Intimacy", 2, [
            curve("Heart", "scale", [[0, 0, 0, 1], [0.25, 1.25, 1.25, 1], [0.4, 1, 1, 1], [0.7, 1.12, 1.12, 1], [0.9, 1, 1, 1]]),
            curve("Heart", "angles", [[0, 0, 0, -20], [0.4, 0, 0, 0]])
        ], then="Idle", events=[{"at": 0.1, "operation": "Play", "constant": "30651"}])
    ])


def refining():
    """A treasure grows stronger, or it doesn't."""
    clear = [1, 0.89, 0.48, 0]
    machine("Refine", {"Upgrate": "Trigger", "Failed": "Trigger"}, [
        state("Idle", 1, [curve("Flash", "color", [[0, *clear]])], loops=True),
        state("Upgrate", 0.9, [
            curve("Flash", "color", [[0, *clear], [0.1, 1, 0.89, 0.48, 0.9], [0.9, *clear]]),
            curve("Level", "scale", [[0, 1, 1, 1], [0.15, 1.35, 1.35, 1], [0.4, 0.95, 0.95, 1], [0.5, 1, 1, 1]])
        ], then="Idle"),
        state("Failed", 0.5, [
            curve("Flash", "color", [[0, *clear], [0.05, 0.9, 0.33, 0.29, 0.45], [0.5, 0.9, 0.33, 0.29, 0]]),
            curve("", "angles", [[0, 0, 0, 0], [0.06, 0, 0, 1.2], [0.14, 0, 0, -1.2], [0.22, 0, 0, 0.8], [0.3, 0, 0, -0.5], [0.4, 0, 0, 0]])
        ], then="Idle")
    ])


def all():
    for group in (hatchery, diary, track, words_of_days, choices, duel, rank, meals, awakening, intimacy, refining):
        group()
    success("GreatSuccess")
    success("SmallSuccess")
