"""What there is to do: quests, the calendar of the month, and what lies behind the player."""
from activities import quest
from parts import *

GRAY = "Custom/UI/GrayScale"


def gauge(name, rect, size, color=gold, **fields):
    bar_ = part("ScrollBar", isInteractable=False, look={"disabled": WHITE}, handle="./Area/Fill", size=size)
    area = node("Area", fill(4, 4, 4, 4), children=[node("Fill", fill(), [image("Panel/gauge_fill", color)])])
    return known(node(name, rect, [image("Panel/gauge"), bar_], [area]), **fields)


def quests():
    tasks = (
        ("it00002", "Win three battles in the Adventure", "3", "3", 1),
        ("it00700", "Feed five pets", "2", "5", 0.4),
        ("it00301", "Hatch an egg", "0", "1", 0),
        ("it00015", "Look for eggs twice", "1", "2", 0.5),
        ("it00500", "Train a pet", "1", "1", 1, True),
    )
    cell = known(node("Quest", {"sizeDelta": [1180, 116]}, template="ScrollQuestItem"), item="")
    examples = [quest(f"Quest{i}", *one) for i, one in enumerate(tasks)]
    listed = known(
        endless("List", fill(10, 176, 10, 14), cell, row(8, "UpperLeft", (10, 10, 6, 6), True, expandsWidth=True), examples, runsOn=True),
        scroll="",
    )
    tabs = [
        known(tab(name, at("ul", 44 + 212 * i, 100, 204, 60), what, i == 0, notice=i == 2, size=26), objToggle=[""], **{field: "Notice"})
        for i, (name, what, field) in enumerate(
            (
                ("Daily", tr("ui_gifts_day", "每日", "Daily"), "dailyNotice"),
                ("Weekly", tr("ui_gifts_week", "每週", "Weekly"), "weeklyNotice"),
                ("Feats", tr("ui_feats", "成就", "Feats"), "achievementNotice"),
            )
        )
    ]
    time = known(
        node(
            "TimeGroup",
            at("ur", 40, 104, 440, 46),
            [image("Panel/switch", "#1F2937CC"), row(8, "MiddleCenter", (18, 18, 0, 0))],
            [
                picture_in_row("Icon", "Icon/time", 28),
                known(text("TimeTitle", None, "New ones in", 22, "#D8E3F3"), timeTitleText=""),
                known(text("Sign", None, "", 22, "#D8E3F3"), timeSignText=""),
                known(text("Time", None, "11:42:08", 25, "#FFE28A", bold=True), timeValueText=""),
            ],
        ),
        timeGroupTransform="",
    )
    prize = lambda i, x, icon, kind, amount, count, state: node(
        f"Example{i}",
        {"anchorMin": [x, 0], "anchorMax": [x, 0], "pivot": [0.5, 0], "sizeDelta": [88, 132]},
        (),
        [
            node(
                "Item",
                children=[
                    node("Icon", parts=[part("Image", sprite=f"ItemIcon/{icon}", switchedOn=True)]),
                    node("Rarity", parts=[part("Image", sprite=f"Image/comn_icon_{kind}", switchedOn=True)]),
                    *words(Amounts__Amount=amount, Amounts__Sign=""),
                    node("check", active=state == 2),
                    node("canReward", active=state == 1),
                ],
            ),
            *words(Mark__phaseNumber=count),
        ],
        "RewardBarItem",
    )
    prizes = (
        (0.2, "it00002", "c", "500", "20", 2),
        (0.4, "it00700", "b", "5", "40", 1),
        (0.6, "it00301", "a", "2", "60", 0),
        (0.8, "it00015", "a", "1", "80", 0),
        (1, "it00001", "s", "20", "100", 0),
    )
    bar_ = node(
        "Prizes",
        at("dl", 20, 14, 850, 148),
        children=[
            node("Bar", parts=[part("ScrollBar", size=0.46)]),
            node("Milestones", children=[prize(i, *one) for i, one in enumerate(prizes)]),
        ],
        template="RewardBar",
    )
    save_screen(
        "QuestUI",
        [
            meadow(),
            title_bar(tr("ui_quests", "任務", "Quests")),
            node("Tabs", fill(), [part("ToggleGroup")], tabs),
            time,
            paper(
                "Shelf",
                fill(24, 16, 24, 156),
                [
                    listed,
                    node("Below", across("d", 10, 160, 12, 12), [image("Panel/round16", well)]),
                    known(bar_, rewardBar=""),
                    known(
                        button(
                            "All", at("dr", 30, 42, 300, 92), "Good", tr("ui_claim_all", "全部領取", "Claim all"), "OnOneTouchReward", size=30
                        ),
                        collectAllBtn="",
                    ),
                ],
            ),
        ],
    )


def picture_in_row(name, sprite, size, **more):
    return node(name, None, [image(sprite, sliced=False, keepsShape=True, **more), sized(size, size)])


# ---- the calendar


def calendar():
    goods_ = ("it00002", "it00500", "it40007", "it00700", "it00301", "it00015", "it00001")
    rare, many = ("c", "b", "b", "c", "a", "a", "s"), ("500", "3", "3", "10", "1", "1", "20")

    def day(name, number, today=17, missed=(9, 15), active=None):
        isSigned = number < today and number not in missed
        shown = [
            known(text("Day", at("ul", 12, 8, 50, 40), str(number), 30, ink if number <= today else soft, bold=True), dayText=""),
            known(
                thing("Item", at("r", 10, 0, 84, 84), goods_[number % 7], many[number % 7], rare[number % 7]),
                itemIcon="",
            ),
            known(node("Stamp", at("r", 2, 0, 100, 100), [image("Event/stamp", sliced=False)], active=isSigned), sign=""),
            known(
                sign("Again", at("dl", 8, 6, 48, 48), "Icon/refresh", size=30, active=number in missed),
                reSignBtn="",
            ),
        ]
        return owner(
            "DailyItem",
            known(
                node(
                    name,
                    None,
                    [image("Panel/row_chosen" if number == today else "Panel/row", target=True), part("ButtonPlus")],
                    shown,
                    active=active,
                ),
                signBtn="",
            ),
        )

    days = [known(day("Day", 1, active=False), dailyItem="")] + [day("Example", i + 1) for i in range(31)]
    month = known(
        window("Month", fill(12, 150, 12, 12), days, grid(160, 102, (9, 9), 7, (10, 10, 8, 8)), content="Days"),
        scrollRect="",
        dailyContent="Days",
    )

    def prize(name, x, what, count, state, active=None):
        """For many days: 0 still far, 1 can be claimed, 2 claimed."""
        icon = thing("Item", at("u", 0, 0, 84, 84), *what)
        return owner(
            "AccItem",
            node(
                name,
                {"anchorMin": [x, 0.5], "anchorMax": [x, 0.5], "sizeDelta": [100, 124]},
                [],
                [
                    known(node("Glow", at("u", 0, 12, 108, 108), [image("Guide/frame")], active=state == 1), highLightFrame=""),
                    known(icon, itemIcon=""),
                    known(
                        node(
                            "Claimed",
                            at("u", 0, 0, 84, 84),
                            [image("Panel/round12", "#1F293799")],
                            [node("Sign", at("c", 0, 0, 48, 48), [image("Panel/check", "#7EE08F", sliced=False)])],
                            active=state == 2,
                        ),
                        signObj="",
                    ),
                    node(
                        "Count",
                        at("d", 0, 0, 96, 34),
                        [image("Panel/switch", "#4B5B7A" if state == 0 else accent)],
                        [known(text("Text", fill(6, 0, 6, 0), count, 20, WHITE, "Center", bold=True, least=14), dayText="")],
                    ),
                    known(ghost("Claim", fill()), signBtn=""),
                ],
                active=active,
            ),
            gray=GRAY,
        )

    prizes = (
        (0.25, ("it00001", "20", "s"), "3 days", 2),
        (0.5, ("it00500", "5", "b"), "6 days", 2),
        (0.75, ("it00015", "3", "a"), "15 days", 1),
        (1, ("egg_gold", "1", "s"), "25 days", 0),
    )
    gifts = node(
        "Prizes",
        across("d", 8, 140, 14, 14),
        [image("Panel/round16", well)],
        [
            text("Name", at("l", 20, 8, 190, 90), tr("ui_month_prizes", "累計獎勵", "For many days"), 25, ink, bold=True, wraps=True, least=16),
            gauge("Bar", fill(212, 14, 74, 98), 0.78, progressBar=""),
            known(
                node(
                    "Gifts",
                    fill(212, 8, 74, 4),
                    children=[known(prize("Gift", 0, (), "", 0, False), accItem="")] + [prize("Example", *one) for one in prizes],
                ),
                accContent="",
            ),
        ],
    )
    time = node(
        "Time",
        at("u", 40, 26, 300, 46),
        [image("Panel/switch", "#1F2937CC"), row(8, "MiddleCenter", (18, 18, 0, 0))],
        [picture_in_row("Icon", "Icon/time", 28), known(text("Left", None, "14 d left", 24, "#FFE28A", bold=True), leftTimeText="")],
    )
    save_screen(
        "DailyUI",
        [
            meadow(),
            title_bar(tr("ui_sign_in", "每日簽到", "Daily stamps"), known(money("Mobi", "1,250"), mobiInfo="")),
            time,
            paper("Calendar", upright(0.5, 1232, 14, 96), [month, gifts]),
        ],
    )


# ---- the way so far


def history():
    def system(name, icon, what, canGo=True, active=None):
        return owner(
            "HistorySystem",
            node(
                name,
                None,
                [image("Panel/row"), sized(-1, 92)],
                [
                    known(picture("Icon", at("l", 12, 1, 68, 68), f"UnlockIcon/{icon}"), icon=""),
                    known(text("Name", fill(92, 4, 118, 2), what, 23, ink, bold=True, wraps=True, least=16), systemName=""),
                    known(
                        button("Go", at("r", 10, 1, 104, 62), "Plain", says("ui_go"), size=22),
                        buttonPlus="",
                        buttonText="Face/Text",
                    ),
                    known(picture("Lock", at("ul", 58, 46, 30, 30), "Panel/lock"), lockIcon=""),
                ],
                active=active,
            ),
        )

    def chapter(name, what, systems, isLocked=False, active=None):
        for one in systems:
            one["children"][-1]["active"] = False
        pattern = known(system("System", "quests", "", active=False), SystemObj="")
        pattern["children"][-1]["active"] = False
        lock = owner(
            "HistoryLockGroup",
            node(
                "Lock",
                fill(),
                [image("Panel/round21", "#FFFDF7B3", target=True)],
                [
                    known(picture("Icon", at("c", 0, 26, 80, 80), "Panel/lock"), icon=""),
                    known(
                        text(
                            "Name", across("d", 150, 64, 24, 24), tr("ui_not_yet", "尚未抵達", "Not there yet"), 26, soft, "Center", bold=True
                        ),
                        systemName="",
                    ),
                ],
                active=isLocked,
            ),
        )
        return owner(
            "HistoryItem",
            node(
                name,
                None,
                [image("Panel/card", target=True), sized(392, 500)],
                [
                    node(
                        "Head",
                        across("u", 12, 66, 14, 14),
                        [image("Panel/round16", "#FFE3A0")],
                        [known(text("Title", fill(14, 0, 14, 0), what, 26, ink, "Center", bold=True, wraps=True, least=17), Title="")],
                    ),
                    known(
                        window(
                            "Systems", fill(8, 10, 8, 84), [pattern, *systems], row(8, "UpperLeft", (8, 8, 6, 6), True, expandsWidth=True)
                        ),
                        content="Content",
                    ),
                    known(lock, LockGroupObj=""),
                ],
                active=active,
            ),
        )

    chapters = [
        known(chapter("Chapter", "", [], active=False), clone=""),
        chapter(
            "Example", "1. A new friend", [system("Example", "hatchery", "Hatchery"), system("Example", "egg_search", "Looking for eggs")]
        ),
        chapter(
            "Example",
            "2. Through the Adventure Gate",
            [
                system("Example", "adventure", "Adventure"),
                system("Example", "team", "Team"),
                system("Example", "training", "Beast Master School"),
                system("Example", "awaken", "Awakening"),
            ],
        ),
        chapter("Example", "3. Rainbow over the square", [system("Example", "arena", "Arena"), system("Example", "island", "Rainbow Cup")]),
        chapter("Example", "4. The keeper of towers", [system("Example", "tower", "Towers")], True),
    ]
    strip = window("History", fill(0, 20, 0, 172), chapters, row(16, "MiddleLeft", (24, 24, 0, 0)), True)
    known(strip, content="Content", historyScrollRect="")

    def film(name, what, isOpen=True, active=None):
        return owner(
            "HistoryVideoItem",
            known(
                node(
                    name,
                    None,
                    [image("Panel/card", target=True), part("ButtonPlus")],
                    [
                        node(
                            "Screen",
                            fill(14, 76, 14, 14),
                            [image("Panel/round16", "#33415C")],
                            [
                                node("Still", fill(4, 4, 4, 4), [image(f"Wish/{'dawn' if isOpen else 'night'}", sliced=False)]),
                                node("Disc", at("c", 0, 0, 84, 84), [image("Panel/disc", "#1F293780", sliced=False)]),
                                picture("Sign", at("c", 4, 0, 48, 48), "Icon/play"),
                            ],
                        ),
                        known(
                            text("Title", across("d", 18, 50, 18, 18), what, 26, ink if isOpen else soft, "Center", bold=True, least=17),
                            title="",
                        ),
                    ],
                    active=active,
                ),
                button="",
            ),
        )

    films = [known(film("Film", "", active=False), memoryClone="")] + [
        film("Example", what, i < 2) for i, what in enumerate(("The letter by the sea", "A light in the tower", "???"))
    ]
    memories = known(window("Memories", fill(24, 20, 24, 172), films, grid(392, 286, (20, 20), 3, (4, 4, 4, 4))), memoryScrollRect="")
    memories["active"] = False
    tabs = [
        known(tab(name, at("ul", 44 + 242 * i, 100, 234, 60), what, i == 0, size=25), **{field: ""})
        for i, (name, what, field) in enumerate(
            (
                ("History", tr("ui_history", "歷程", "The way so far"), "historyToggle"),
                ("Memories", tr("ui_memories", "回憶", "Memories"), "memoryToggle"),
            )
        )
    ]
    for one in tabs:
        one["children"].append(node("Notice", active=False))
    save_screen(
        "HistoryUI",
        [
            meadow(),
            title_bar(tr("ui_story", "故事歷程", "Story")),
            node("Tabs", fill(), [part("ToggleGroup")], tabs),
            node("Line", across("u", 159, 6, -400, -400), [image(color=edge)]),
            strip,
            memories,
        ],
    )


def all():
    quests()
    calendar()
    history()
