"""Pages of seasonal events in the activity centre. Each begins with a picture, as those in activities.py."""
from activities import PAGE, banner, quest
from parts import *

TASKS = (
    ("it00500", "Say farewell to 5 creatures", "5", "5", 1),
    ("it00700", "Say farewell to 20 creatures", "7", "20", 0.35),
    ("it00015", "Take 5 treasures apart", "2", "5", 0.4),
    ("it00301", "Take 20 treasures apart", "2", "20", 0.1),
)
PRIZES = (
    ("it00002", "c", "500", "5", 2),
    ("it00301", "a", "2", "15", 2),
    ("it00500", "b", "10", "30", 1),
    ("gift_purple", "s", "1", "50", 0),
    ("it00015", "a", "5", "100", 0),
    ("egg_gold", "ss", "1", "200", 0),
)


# ---- what all pages are made of


def page(kind, *children, **fields):
    save_screen(kind, rect=PAGE, children=[node("Paper", fill(), [image(color="#DCEBFA", target=True)]), *children], **fields)


def head(art, title, *fields):
    return banner(art + "_page", title, ("2026-12-20 05:00", "2027-01-20 05:00"), fields=fields)


def tabs(*choices):
    """On the picture's lower edge; each has a name, a caption, the field of its toggle and the one of its red dot."""
    made = []
    for i, (name, what, field, dot_) in enumerate(choices):
        one = known(tab(name, at("ul", 24 + 212 * i, 0, 204, 56), what, i == 0, notice=bool(dot_), size=24), **{field: ""})
        made.append(known(one, **{dot_: "Notice"}) if dot_ else one)
    return node("Tabs", across("u", 212, 56), [part("ToggleGroup")], made)


def sheet(*children, name="Card", top=266, active=None):
    return node(name, fill(16, 16, 16, top), [image("Panel/card", target=True)], children, active=active)


def quests(name, rect, tasks=TASKS, count=0, pattern=None, rows="questItems", **fields):
    """A list of quests. Either there are so many rows, or the class copies the pattern."""
    row_ = lambda called: node(called, None, [sized(-1, 116)], template="ScrollQuestItem", active=False)
    own = [known(row_("Quest"), **{pattern: ""})] if pattern else [known(row_(f"Quest{i + 1}"), **{rows: [""]}) for i in range(count)]
    shown = own + [quest("Example", *one) for one in tasks]
    return known(window(name, rect, shown, row(8, "UpperLeft", (8, 8, 8, 8), True, expandsWidth=True)), **fields)


def description(field, what, rect=None):
    return known(text("Description", rect or across("u", 16, 100, 28, 28), what, 26, soft, wraps=True, least=20), **{field: ""})


def deal(rect, given, got):
    """Pictures of what one does, and of what comes of it."""
    well_ = lambda name, icon: node(
        name, None, [image("Panel/round21", card), sized(140, 140)], [picture("Icon", at("c", 0, 0, 104, 104), icon)]
    )
    arrow = node("Arrow", None, [sized(72, 72)], [picture("Sign", at("c", 0, 0, 56, 56), "Panel/next", color=accent)])
    shown = (
        [well_(f"Given{i + 1}", icon) for i, icon in enumerate(given)]
        + [arrow]
        + [well_(f"Got{i + 1}", icon) for i, icon in enumerate(got)]
    )
    return node("Deal", rect, [image("Panel/round21", well), row(20, "MiddleCenter"), sized(0, 0, (1, 1))], shown)


def main(name, rect, what, size=30, look="Main", **fields):
    return known(button(name, rect, look, what, size=size), **fields)


# ---- rewards along a bar


def track():
    """Up to six rewards, each at the end of its part of the bar. The parts share the width equally."""
    edge_ = lambda y, width, height, up=0, right=0: {
        "anchorMin": [1, y], "anchorMax": [1, y], "pivot": [0.5, y], "offset": [right, up], "sizeDelta": [width, height]
    }  # fmt: skip
    inside = [
        node("Item", edge_(1, 96, 96)),
        node("Mark", edge_(0, 84, 36)),
        node("signBtn", {"anchorMin": [1, 0], "anchorMax": [1, 1], "sizeDelta": [104, 0]}),
        node("lockGroup", edge_(1, 96, 96)),
        node("redDot", edge_(1, 32, 32, 8, 42)),
    ]
    cells = [node(f"Cell{i + 1}", None, (), inside, "ChallengeAccItem", False) for i in range(6)]
    bar_ = node(
        "Bar",
        across("d", 4, 28, 0, 52),
        [image("Panel/gauge"), part("ScrollBar", isInteractable=False, look={"disabled": WHITE}, handle="./Area/Fill", size=0)],
        [node("Area", fill(4, 4, 4, 4), children=[node("Fill", fill(), [image("Panel/gauge_fill", gold)])])],
    )
    rows_ = node("Cells", fill(0, 0, 52, 0), [row(0, "MiddleLeft", expandsWidth=True, expandsHeight=True)], cells)
    save_widget(finish(node("RewardTrack", at("c", 0, 0, 700, 140), (), [bar_, rows_])))


def rewards(rect, field, bar_, count=6, done=0.42):
    """The track, and how it may look."""
    filled = []
    for i, (icon, kind, amount, needed, state) in enumerate(PRIZES[-count:]):
        item = [
            node("Icon", parts=[part("Image", sprite=f"ItemIcon/{icon}", switchedOn=True)]),
            node("Rarity", parts=[part("Image", sprite=f"Image/comn_icon_{kind}", switchedOn=True)]),
            *words(Amounts__Amount=amount, Amounts__Sign=""),
            node("signObj", active=state == 2),
            node("canRewardObj", active=state == 1),
        ]
        filled.append(
            node(
                f"Cell{i + 1}",
                None,
                (),
                [node("Item", children=item), *words(Mark__accText=needed), node("redDot", active=state == 1)],
                active=True,
            )
        )
    example = node(
        "Example", fill(), (), [node("Bar", parts=[part("ScrollBar", size=done)]), node("Cells", children=filled)], "RewardTrack"
    )
    made = known(node("Track", rect, (), [node("Own", fill(), template="RewardTrack"), example]), **{bar_: "Own/Bar"})
    for i in range(count):
        known(made, **{field: [f"Own/Cells/Cell{i + 1}"]})
    return made


# ---- a traveller's request


def request():
    info = node(
        "Info",
        fill(),
        children=[
            description("descriptionText", "Give creatures and treasures to the traveller, and get more for them."),
            main("Go", at("d", 0, 18, 400, 88), tr("ui_open_bag", "打開背包", "Open the bag"), activityGotoButton=""),
        ],
    )
    ways = node(
        "Ways",
        fill(20, 124, 20, 100),
        children=[deal(fill(), ("UnlockIcon/pets", "UnlockIcon/treasure"), ("ItemIcon/gift_red", "ItemIcon/it00500"))],
    )
    page(
        "RemoveActivityUI",
        head("request", "A Traveller's Request", "bannerImage", "titleText", "startTimeText", "endTimeText"),
        tabs(
            ("Info", tr("ui_about", "說明", "About"), "infoToggle", None),
            ("Mission", tr("ui_quests", "任務", "Quests"), "missionToggle", "missionToggleNoticeItem"),
        ),
        sheet(
            known(ways, infoPanelBackground=""),
            known(info, infoPanel=""),
            known(
                node(
                    "Missions",
                    fill(),
                    children=[quests("Quests", fill(6, 8, 6, 8), pattern="questItemTemplate", questContent="Content")],
                    active=False,
                ),
                missionPanel="",
            ),
        ),
    )


# ---- pairs, and the picnic: both show a row of things, and lead to a house

SHAPES = [f"Event/PT{number:05}" for number in range(1, 13)]


def shape(name, rect, number=1, active=None):
    """A creature that is still a secret."""
    return node(name, rect, [image(SHAPES[number - 1], sliced=False, keepsShape=True)], active=active)


def things(rect, size, gap, field, patterns, shown, shown_size=0):
    """One row of things in a hollow. The class copies the patterns, and makes cells smaller where many must fit."""
    cells = lambda name, width, inner=(): node(
        name, fill(), [{**grid(width, width, gap * width / size, 8, (4, 4, 4, 4)), "align": "MiddleCenter"}], inner
    )
    row_ = node(
        "Window", fill(12, 12, 12, 12), children=[known(cells("Content", size), **{field: ""}), cells("Example", shown_size or size, shown)]
    )
    return node("Things", rect, [image("Panel/round21", well)], [*patterns, row_])


def two_buttons(left, right):
    """Each: a name, a caption, and the fields of the button and maybe its text."""
    made = []
    for x, look, (name, what, field, *words_) in ((-212, "Plain", left), (212, "Main", right)):
        one = main(name, {**at("d", 0, 0, 400, 88), "offset": [x, 18]}, what, look=look, **{field: ""})
        made.append(known(one, **{words_[0]: "Face/Text"}) if words_ else one)
    return made


def resonance():
    whole = at("c", 0, 0, 124, 124)
    pattern = node(
        "Material", whole, (), [known(beast("Beast", whole), beastIcon=""), known(shape("Shape", whole), shadowImage="")], active=False
    )
    pairs = ((4, "b", 12), (12, "s", 4), (3, "a", 8), (8, "a", 3))
    shown = [one for pet, kind, mate in pairs for one in (beast("Pet", None, pet, kind), shape("Mate", None, mate))]
    row_ = things(
        fill(20, 120, 20, 124), 124, 16, "materialGroup", [known(owner("MaterialItem", pattern), materialItemTemplate="")], shown, 94
    )
    info = [
        description("descriptionText", "Special pairs bring special eggs."),
        row_,
        *two_buttons(("Detail", tr("ui_who_hatches", "會孵出誰？", "Who will hatch?"), "detailButton"), ("Go", says("SRC00005"), "gotoButton")),
    ]
    choices = tabs(
        ("Info", says("ui_about"), "infoToggle", None), ("Mission", says("ui_quests"), "missionToggle", "missionToggleNoticeItem")
    )
    choices["children"].append(known(node("Ranking", at("ul", 448, 0, 204, 56), template="Tab", active=False), rankingToggle=""))
    page(
        "QixiFestivalUI",
        head("resonance", "Festival of Pairs", "bannerImage", "titleText", "startTimeText", "endTimeText"),
        choices,
        sheet(
            known(node("Info", fill(), children=info), infoPanel=""),
            known(node("Missions", fill(), children=[quests("Quests", fill(6, 8, 6, 8), TASKS[:2], 4)], active=False), missionPanel=""),
        ),
        materialShadowSprites=SHAPES,
    )


def picnic():
    whole = at("c", 0, 0, 132, 132)
    shown = [
        thing("Found", None, icon, amount, "b")
        for icon, amount in (("care_water", "12/30"), ("mooncake", "20/20"), ("tonic_attack", "0/10"))
    ]
    patterns = [
        known(thing("Thing", whole, active=False), cloneDishOutThePower=""),
        known(shape("Shape", whole, active=False), cloneMeowFlag=""),
    ]
    title = known(
        text("What", across("u", 92, 40, 28, 28), "Rewards for sharing", 28, ink, "Center", bold=True, least=20), rewardTitleText=""
    )
    page(
        "TrainMateActivityUI",
        head("picnic", "Picnic for All", "bannerImg", "titleText", "startTimeText", "endTimeText"),
        sheet(
            description("decText", "Bring back the treats you find, and share them.", across("u", 14, 76, 28, 28)),
            title,
            things(fill(20, 118, 20, 138), 132, 28, "rewardGroup", patterns, shown),
            *two_buttons(("Detail_Btn", says("ui_who_hatches"), "meowFlagDetailBtn"), ("Go", "Hatchery", "gotoBtn", "gotoBtnText")),
        ),
        ShowMeowFlagIconList=SHAPES,
    )


# ---- the moon quiz's page


def moon_quiz():
    score = node(
        "Score",
        at("l", 12, 0, 250, 72),
        [row(8, "MiddleLeft", (12, 0, 0, 0))],
        [
            node("Icon", None, [image("Icon/star", sliced=False, keepsShape=True), sized(44, 44)]),
            known(text("Now", None, "12", 34, accent, bold=True), totalCorrectText=""),
            text("Sign", None, "/", 26, soft),
            known(text("All", None, "30", 26, soft), totalQuestionCountText=""),
        ],
    )
    count = node(
        "Count",
        fill(262, 0, 372, 0),
        children=[known(text("Text", fill(), "Question 1 of 3", 26, ink, "Right", bold=True, least=20), countStatusText="")],
    )
    start = node(
        "Start",
        at("r", 12, 0, 340, 80),
        children=[known(main("Go", fill(), says("activity_10106"), mainButton=""), mainButtonText="Face/Text")],
    )
    below = node(
        "Below",
        across("d", 14, 100, 16, 16),
        [image("Panel/round21", well)],
        [score, known(count, countGroup=""), known(start, buttonGroup="")],
    )
    info = [
        description("descriptionText", "Three questions a day by moonlight: ○ or ×?"),
        deal(fill(16, 0, 16, 116), ("Event/circle", "Event/cross"), ("ItemIcon/mooncake",)),
    ]
    page(
        "MoonFesActivityUI",
        known(head("moon_quiz", "Moon Quiz", "bannerImage", "titleText", "startTimeText", "endTimeText"), bannerGroup=""),
        tabs(("Info", says("ui_about"), "infoToggle", None), ("Quests", says("ui_quests"), "activityToggle", "activityToggleNoticeItem")),
        sheet(
            known(node("Info", fill(0, 126, 0, 0), children=info), infoPanel=""),
            known(
                node(
                    "Missions",
                    fill(0, 118, 0, 0),
                    children=[quests("Quests", fill(6, 0, 6, 8), pattern="questItemTemplate", questContent="Content")],
                    active=False,
                ),
                questPanel="",
            ),
            known(below, bottomGroup=""),
        ),
    )


# ---- the nightmare


def nightmare():
    # What is known about it. The secret tells who may learn what there.
    skill = node("Skill", None, [sized(-1, 152)], [node("Info", fill(), template="SkillInfo")], active=False)
    pet = node("Pet", None, [], [node("Icon", at("u", 0, 0, 96, 96), template="BeastIcon")], active=False)
    column = row(8, "UpperLeft", column=True, expandsWidth=True)
    listed = lambda name, field, what, inner: node(
        name, None, [column], [known(text("Title", None, what, 22, ink, bold=True), **{field: ""}), inner], active=False
    )
    pets = node("Pets", None, [grid(96, 124, 12, 5, (2, 2, 2, 2))], [known(pet, beastIconTemplate="")])
    story = "That night the bell tower fell silent. Someone heard wings on a branch, wider than a cloud."
    told = [
        known(text("Title", None, "Story", 28, ink, bold=True), descriptionTitleText=""),
        known(text("Text", None, story, 24, soft, wraps=True), activityDescriptionText=""),
        known(listed("Skills", "skillTitleText", "May learn", known(skill, skillItemTemplate="")), skillGroup=""),
        known(listed("Learners", "beastTitleText", "Who may learn it", pets), beastGroup=""),
    ]
    about = window("About", fill(20, 166, 472, 12), told, row(10, "UpperLeft", (4, 8, 4, 12), True, expandsWidth=True))

    # What one can do.
    def difficulty(name, x, icon, what, field, shown=None, isOn=False):
        inner = level(icon, what, ink)
        if shown:
            inner = [known(node("Open", fill(), children=inner, active=False), **{shown: ""})]
        looks = [image("Panel/input", target=True), part("Toggle", isOn=isOn, mark="./Chosen")]
        return known(
            node(name, at("ul", x, 0, 212, 104), looks, [node("Chosen", fill(), [image("Panel/row_chosen")], active=isOn), *inner]),
            **{field: ""},
        )

    level = lambda icon, what, color: [
        picture("Icon", at("l", 14, 0, 72, 72), icon),
        text("Text", fill(94, 4, 10, 4), what, 27, color, bold=True, least=18),
    ]
    hard = tr("ui_level_hard", "困難", "Hard")
    locked = [*level("UnlockIcon/boss", hard, soft), picture("Sign", at("l", 58, -22, 40, 40), "Panel/lock")]
    lock = known(
        node("Lock", at("ul", 224, 0, 212, 104), [image("Panel/round16", "#E9E1D0", target=True), does("OnLockedHardClick")], locked),
        hardLevelLock="",
    )
    tries = node(
        "Tries",
        across("u", 112, 54),
        [image("Panel/round16", well)],
        [
            known(text("Text", fill(16, 0, 68, 0), "2 of 3 tries left", 24, ink, bold=True, least=18), challengeCountText=""),
            known(sign("Buy", at("r", 0, 0, 58, 58), "Panel/plus", size=26), buyChallengeButton=""),
        ],
    )
    whole = across("u", 174, 84)
    fight = node("Challenge", whole, children=[main("Go", fill(), says("ui_challenge"), 32, gotoNpcButton="")])
    sweep = node("Sweep", whole, children=[main("Go", fill(), says("NM00017"), 32, "Good", sweepButton="")], active=False)
    way = node(
        "Way",
        at("ur", 16, 14, 436, 276),
        [part("ToggleGroup")],
        [
            difficulty("Normal", 0, "UnlockIcon/adventure", tr("ui_level_normal", "普通", "Normal"), "normalLevelToggle", isOn=True),
            difficulty("Hard", 224, "UnlockIcon/boss", hard, "hardLevelToggle", "hardLevelText"),
            lock,
            tries,
            known(fight, challengeButtonGroup=""),
            known(sweep, sweepButtonGroup=""),
        ],
    )
    page(
        "NightMareActivityUI",
        banner("nightmare_page", "The Nightmare", fields=("bannerImage", "titleText")),
        tabs(
            ("Story", says("NM00010"), "storyToggle", None),
            ("Content", says("NM00011"), "contentToggle", None),
            ("Secret", says("NM00012"), "secretToggle", None),
        ),
        sheet(
            about,
            way,
            node(
                "Prizes",
                across("d", 12, 148, 16, 16),
                [image("Panel/round21", well)],
                [rewards(fill(24, 2, 8, 6), "questItems", "activityQuestScrollbar", 5)],
            ),
        ),
    )


def all():
    track()
    request()
    resonance()
    picnic()
    moon_quiz()
    nightmare()
