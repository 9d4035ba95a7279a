"""A guild: its hall, others' guilds, how one is founded, and which is the best."""
from parts import *

CLOTH, THREAD, PALE = "#3A66C9", "#FFD36B", "#D5E3FF"  # the banner, its trim, and quiet words on it


def banner_picture():
    """It hangs from a rod and ends in two points."""
    cloth = "M22 22H386V592L204 548L22 592Z"
    trim = "M38 22V568L204 528L370 568V22"
    svg = theme.svg(
        612,
        930,
        f'<path d="{cloth}" fill="{CLOTH}" stroke="{ink}" stroke-width="4" stroke-linejoin="round"/>'
        f'<path d="M24 24H52V584L24 590Z" fill="#FFFFFF" fill-opacity=".12"/><path d="M22 24H386V46H22Z" fill="{ink}" fill-opacity=".18"/>'
        f'<path d="{trim}" fill="none" stroke="{THREAD}" stroke-width="4" stroke-linejoin="round"/>'
        + theme.box(6, 6, 396, 26, 13, "#C07A45", ink, 4)
        + '<path d="M20 14H388" stroke="#E0A470" stroke-width="4" stroke-linecap="round"/>'
        + "".join(f'<circle cx="{x}" cy="19" r="13" fill="{theme.gold}" stroke="{ink}" stroke-width="4"/>' for x in (17, 391)),
        "0 0 408 620",
    )
    theme.save("Image/guild_banner", svg)


def fact(name, value, field, color=WHITE, size=22, bold=True):
    return known(text(name, None, value, size, color, bold=bold), **{field: ""})


def banner(editable):
    """Who they are, on the cloth that hangs in their hall."""
    chip_ = lambda name, children: node(
        name, None, [image("Panel/round12", "#1F293766"), row(4, "MiddleCenter", (12, 12, 2, 3)), sized(-1, 36)], children
    )
    notice = [
        known(
            told(
                "Text",
                fill(16, 12, 16, 12),
                "Fridays at eight we go for the sleepy sheep. Bring a fire creature, and somebody who can heal!",
                21,
                wraps=True,
                least=14,
                anchor="Top",
            ),
            guildAnnouncementText="",
        )
    ]
    if editable:
        notice.append(known(sign("Edit", at("dr", -14, -14, 64, 64), "Icon/edit", "ShowGuildEditor", size=36), editorBtn=""))
    return node(
        "Banner",
        at("ul", 20, 84, 408, 620),
        [image("Image/guild_banner", sliced=False)],
        [
            emblem("Emblem", at("u", 0, 46, 118, 118)),
            known(told("Name", at("u", 0, 166, 320, 46), "Lantern", 34, WHITE, "Center", bold=True, least=20), guildName=""),
            known(text("Id", at("u", 0, 208, 320, 28), "G0000127", 20, PALE, "Center", least=14), guildIDText=""),
            node(
                "Chips",
                at("u", 0, 242, 336, 36),
                [row(8, "MiddleCenter")],
                [
                    chip_("Level", [fact("Text", "Lv. 6", "guildLevelText")]),
                    chip_("Rank", [fact("Text", "Rank 12", "guildRankText", THREAD)]),
                    chip_(
                        "Members",
                        [
                            node("Icon", None, [image("Icon/people", sliced=False), sized(26, 26)]),
                            fact("Count", "18", "countText"),
                            text("Slash", None, "/", 20, PALE),
                            fact("Most", "30", "maxCountText", PALE, 20),
                        ],
                    ),
                ],
            ),
            node(
                "Joining",
                at("u", 0, 284, 336, 30),
                [row(5, "MiddleCenter")],
                [
                    fact("Type", "Open to all", "guildJoinTypeText", PALE, 20, False),
                    text("Dot", None, "·", 20, PALE),
                    node("From", None, [label(20, PALE), says("userdata10021")]),
                    fact("Level", "10", "guildLimitLevelText", PALE, 20, False),
                ],
            ),
            node("Notice", at("u", 0, 324, 316, 186), [image("Panel/cell")], notice),
        ],
    )


PEOPLE = (
    ("Maple", 2, 5, "Leader", 12480, True),
    ("Mika", 4, 2, "Deputy", 9310, True),
    ("Ferry", 14, 3, "Officer", 8770, True),
    ("小晴", 20, 1, "Member", 6520, False),
    ("Pip", 8, 1, "Member", 5210, False),
    ("Rolf", 11, 4, "Member", 3100, False),
    ("Sora", 17, 1, "Member", 940, False),
    ("Nora", 6, 6, "Member", 120, False),
)
CARD = (380, 120)


def member_card():
    """Somebody of the guild, and what one may do with him."""
    save_part(
        owner(
            "GuildMemberItem",
            node(
                "GuildMemberItem",
                {"sizeDelta": list(CARD)},
                [image("Panel/row")],
                [
                    known(
                        node(
                            "Portrait",
                            at("l", 14, 1, 88, 88),
                            [image(color=NOTHING, target=True), part("ButtonPlus")],
                            [
                                node("Back", fill(6, 6, 6, 6), [image("Panel/disc", "#BFE3F7", sliced=False)]),
                                known(picture("Picture", fill(8, 8, 8, 8)), icon=""),
                                known(picture("Frame", fill(), "CharIconFrame/frame_01"), frame=""),
                            ],
                        ),
                        iconBtn="",
                    ),
                    known(told("Name", at("ul", 114, 10, 168, 36), "", 25, bold=True, least=16), nameText=""),
                    known(text("Rank", at("ur", 14, 10, 84, 36), "", 20, accent, "Right", bold=True, least=14), rankText=""),
                    node(
                        "State",
                        at("ul", 114, 48, 128, 28),
                        [row(6)],
                        [
                            known(node("Dot", None, [image("Panel/disc", good, sliced=False), sized(14, 14)]), onlineIcon=""),
                            known(text("Text", None, "", 20, soft), TimeText=""),
                        ],
                    ),
                    node(
                        "Points",
                        at("ul", 114, 78, 128, 28),
                        [row(4)],
                        [
                            node("Icon", None, [image("Icon/star", sliced=False), sized(24, 24)]),
                            known(text("Value", None, "", 21, ink, bold=True), ActivityValueText=""),
                        ],
                    ),
                    known(sign("ChangeRank", at("dr", 78, 8, 62, 60), "GuildIcon/guild_06", size=48), PositionChangeBtn=""),
                    known(sign("Leave", at("dr", 12, 8, 62, 60), "Icon/exit", size=34), KickBtn=""),
                ],
            ),
        )
    )


def member(i, name, face, frame, rank, points, isOnline, own):
    """An example of a card with somebody on it."""
    sprite = lambda child, address: {"name": child, "components": [part("Image", sprite=address)]}
    changes = words(Name=name, Rank=rank, Points__Value=f"{points:,}", State__Text="Online" if isOnline else "Away")
    changes += [
        {
            "name": "Portrait",
            "children": [sprite("Picture", f"CharIcon/char_{face:02}"), sprite("Frame", f"CharIconFrame/frame_{frame:02}")],
        },
        {"name": "State", "children": [{"name": "Dot", "active": isOnline}]},
        {"name": "ChangeRank", "active": own and i > 0},
        {"name": "Leave", "active": own},
    ]
    return node(f"Example{i}", None, (), changes, "GuildMemberItem")


def members(rect, own):
    people = [member(i, *one, own) for i, one in enumerate(PEOPLE)]
    pattern = {**node("Member", {"sizeDelta": list(CARD)}, template="GuildMemberItem")}
    return known(
        endless("Members", rect, known(pattern, GuildMemberItemPrefab=""), grid(*CARD, 10, 2, (4, 4, 4, 12)), people),
        GuildMemberItemAnchor="",
    )


def pill_button(name, icon, what, width, **more):
    """A button with a picture before its word, for the row at the top."""
    inner = [
        node("Icon", at("l", 14, 0, 42, 42), [image(icon, sliced=False, keepsShape=True)]),
        node("Text", fill(62, 0, 14, 0), [caption(what), part("Label", style={"size": 25, "leastSize": 16})]),
    ]
    return node(name, None, [sized(width, 68)], [node("Face", children=inner), *more.pop("children", [])], "PlainButton", **more)


def hall():
    log = (
        ("2026-12-24 18:20", "Maple asked the world for new members"),
        ("2026-12-24 12:04", "Nora joined the guild"),
        ("2026-12-23 21:47", "Mika is now deputy"),
        ("2026-12-22 09:15", "The guild reached level 6. Thirty people may join now"),
        ("2026-12-20 20:31", "Bao left the guild"),
        ("2026-12-18 08:02", "Sora joined the guild"),
        ("2026-12-17 19:55", "Ferry is now officer"),
    )

    def entry(name, time="", what="", active=None):
        made = node(
            name,
            None,
            [image("Panel/row"), row(16, "MiddleLeft", (20, 20, 12, 16))],
            [
                known(node("Time", None, [label(20, soft, text=time), part("LayoutElement", least=[176, -1])]), logTimeText=""),
                known(node("Text", None, [label(23, ink, wraps=True, text=what), FREE]), logText=""),
            ],
            active=active,
        )
        return owner("GuildLogItem", made)

    entries = [known(entry("Entry", active=False), guildLogItemPrefab="")] + [entry(f"Example{i}", *one) for i, one in enumerate(log)]
    log_page = known(
        node(
            "Log",
            fill(),
            children=[
                known(
                    window("Entries", fill(14, 16, 14, 12), entries, row(8, "UpperLeft", (4, 4, 4, 12), True, expandsWidth=True)),
                    guildLogScrollRect="",
                    guildLogContent="Content",
                ),
                known(nobody("Nothing", "UnlockIcon/quests", tr("guild_no_log", "還沒有任何紀錄", "Nothing has happened yet")), noLogRoot=""),
            ],
        ),
        logPage="",
    )
    member_page = known(node("People", fill(), children=[members(fill(14, 16, 14, 12), True)], active=False), memberPage="")
    tabs = [
        known(tab("LogTab", None, tr("guild_log", "紀錄", "Log"), True), logToggle=""),
        known(tab("MemberTab", None, tr("guild_members", "成員", "Members")), memberToggle=""),
    ]
    for one in tabs:
        one["components"].append(sized(180, 60))
    ranks = ("Guild_no4", "Guild_no3", "Guild_no2", "Guild_no1")
    now = known(
        node(
            "Now",
            at("ul", -10, -14, 84, 32),
            [image("Panel/round12", good)],
            [text("Text", fill(6, 0, 6, 2), tr("guild_now", "目前", "Now"), 20, WHITE, "Center", bold=True, least=14)],
        ),
        curPosition="",
    )
    places = [
        known(
            node(
                f"Rank{i + 1}",
                None,
                [part("Toggle", isOn=i == 1, mark="./after")],
                [node("Text", parts=[says(id), part("Label", style={"size": 26})]), *([now] if i == 0 else [])],
                "Choice",
            ),
            positionToggles=[""],
        )
        for i, id in enumerate(ranks)
    ]
    change = known(
        over(
            "GuildPositionChangePage",
            "ChangeRank",
            620,
            404,
            tr("guild_change_rank", "調整職位", "Change the rank"),
            [
                node("Ranks", at("u", 0, 100, 556, 160), [grid(270, 70, 16, 2, (0, 0, 0, 0)), part("ToggleGroup")], places),
                known(button("Confirm", at("d", 0, 28, 320, 88), "Main", says("Confirm"), size=30), confirmBtn=""),
            ],
        ),
        guildPositionChangePage="",
    )
    reward = known(
        pill_button(
            "Gift", "ItemIcon/chest_gold", tr("guild_gift", "每日獎勵", "Daily gift"), 206, children=[known(dot(), dailyRewardNoticeItem="")]
        ),
        dailyRewardBtn="",
    )
    buttons = [
        reward,
        known(pill_button("Store", "UnlockIcon/shop", tr("guild_store", "公會商店", "Store"), 190), storeBtn=""),
        known(pill_button("Ranking", "UnlockIcon/ranking", tr("guild_ranking", "排行榜", "Ranking"), 190), rankBtn=""),
    ]
    save_screen(
        "GuildInfoUI",
        [
            place("Guild"),
            title_bar(says("hub_guild")),
            node("Ways", at("ur", 24, 14, 640, 68), [row(12, "MiddleRight")], buttons),
            banner(True),
            paper("Card", fill(448, 16, 24, 156), [log_page, member_page]),
            node("Tabs", at("ul", 470, 98, 400, 60), [row(10, "MiddleLeft"), part("ToggleGroup")], tabs),
            known(
                button("Recruit", at("ur", 30, 92, 220, 64), "Good", tr("guild_recruit", "招募夥伴", "Find members"), size=24),
                channelRecruitmentBtn="",
            ),
            change,
            known(node("Editor", fill(), template="GuildEditorUI", active=False), guildEditorUI=""),
        ],
    )


def nobody(name, icon, what, rect=None):
    """Says that there is nothing to list."""
    return node(
        name,
        rect or fill(),
        children=[picture("Picture", at("c", 0, 40, 140, 140), icon), text("Text", at("c", 0, -62, 700, 48), what, 26, soft, "Center")],
        active=False,
    )


def card_of_others():
    save_screen(
        "GuildListInfoUI",
        [
            place("Guild"),
            title_bar(says("hub_guild")),
            banner(False),
            paper("Card", fill(448, 124, 24, 100), [members(fill(14, 16, 14, 12), False)]),
            known(
                node(
                    "Join",
                    at("dr", 24, 18, 340, 96),
                    [does("ClickJoinBtn")],
                    [
                        node(
                            "Face",
                            children=[known(node("Text", parts=[says("410037"), part("Label", style={"size": 32})]), joinBtnText="")],
                        )
                    ],
                    "MainButton",
                ),
                joinBtn="",
            ),
        ],
    )


def editor():
    """Founding a guild, and changing it later."""
    line_ = lambda name, y, what, children, height=76: node(
        name, across("u", y, height, 28, 28), children=[text("Caption", at("l", 0, 0, 168, height), what, 24, soft, least=16), *children]
    )
    pen = lambda operation: sign("Edit", at("r", 0, 0, 68, 68), "Icon/edit", operation, size=36)
    shown = lambda what, field, **more: known(told("Text", fill(18, 4, 18, 4), what, 26, least=15, **more), **{field: ""})
    held = lambda child, right=80: node("Box", fill(176, 2, right, 2), [image("Panel/cell")], [child])
    join = lambda name, id, field, isOn: known(
        node(
            name,
            None,
            [part("Toggle", isOn=isOn, mark="./after")],
            [node("Text", parts=[says(id), part("Label", style={"size": 24})])],
            "Choice",
        ),
        **{field: ""},
    )
    count = known(node("Level", at("r", 0, 0, 400, 72), template="CountAdjust", children=words(Count__Text="10")), joinLevelAdjust="")
    cost = known(
        node(
            "Cost",
            at("dl", 28, 30, 330, 84),
            [image("Panel/round16", "#2A3750")],
            [
                picture("Icon", at("l", 12, 0, 56, 56), "ItemIcon/it00002"),
                node(
                    "Price",
                    fill(76, 0, 14, 0),
                    [row(4)],
                    [
                        known(text("Owned", None, "12,480", 26, WHITE, bold=True), currentCoin=""),
                        text("Slash", None, "/", 22, "#C9D5E8"),
                        known(text("Cost", None, "5,000", 26, THREAD, bold=True), guildCoinCost=""),
                    ],
                ),
            ],
        ),
        costGroup="",
    )
    crest = node(
        "Crest",
        at("ul", 28, 92, 208, 316),
        [image("Panel/round16", well)],
        [
            emblem("Emblem", at("u", 0, 32, 160, 160), 2, 1),
            button("Change", at("d", 0, 20, 176, 72), "Plain", tr("guild_change", "更換", "Change"), "OpenGuildIconChoicePopup", size=25),
        ],
    )
    news = known(
        line_(
            "Notice",
            88,
            tr("guild_notice", "公告", "Notice"),
            [
                held(shown("Fridays at eight we go for the sleepy sheep.", "guildAnnouncementText", wraps=True)),
                pen("OpenGuildAnnouncementPopup"),
            ],
        ),
        announcementGroup="",
    )
    fields = node(
        "Fields",
        at("ur", 0, 92, 720, 340),
        children=[
            line_("Name", 0, tr("guild_name", "名稱", "Name"), [held(shown("Lantern", "guildNameText")), pen("OpenGuildNamePopup")]),
            news,
            line_("From", 176, tr("guild_from_level", "加入等級", "From level"), [count]),
            line_(
                "Joining",
                264,
                tr("guild_joining", "加入方式", "Joining"),
                [
                    node(
                        "Ways",
                        at("r", 0, 0, 488, 64),
                        [grid(238, 64, 12, 2, (0, 0, 0, 0)), part("ToggleGroup")],
                        [join("Free", "fm_00006", "freeJoinToggle", True), join("Invite", "guild_limit", "inviteJoinToggle", False)],
                    )
                ],
            ),
        ],
    )
    write = lambda kind, name, title, hint, limit, lines, input, field: known(
        over(
            kind,
            name,
            640,
            300 if lines == 1 else 430,
            title,
            [
                known(writing("Input", across("u", 92, 76 if lines == 1 else 206, 32, 32), hint, limit, lines), **{input: ""}),
                known(button("Confirm", at("d", 0, 28, 320, 88), "Main", says("Confirm"), size=30), confirmBtn=""),
            ],
        ),
        **{field: ""},
    )
    popups = [
        write("GuildNamePopUI", "NamePopup", says("enter_guild_name"), says("enter_guild_name"), 7, 1, "guildNameInput", "guildNamePopUI"),
        write("GuildAnnPopupUI", "NoticePopup", says("guild_notice"), says("fm_00005"), 100, 4, "announcementInput", "guildAnnPopupUI"),
        crest_choice(),
    ]
    save_part(
        over(
            "GuildEditorUI",
            "GuildEditorUI",
            980,
            580,
            says("guild_create"),
            [
                crest,
                fields,
                cost,
                known(
                    node(
                        "Confirm",
                        at("dr", 28, 28, 340, 92),
                        [does("ClickCreateBtn")],
                        [
                            node(
                                "Face",
                                children=[
                                    known(node("Text", parts=[says("guild_create"), part("Label", style={"size": 30})]), confirmBtnText="")
                                ],
                            )
                        ],
                        "MainButton",
                    ),
                    createBtn="",
                ),
            ],
            field="titleText",
            more=popups,
            active=None,
        )
    )


def crest_choice():
    """Signs and shields to choose from; the crest beside them shows how both go together."""
    kind = lambda name, what, field, isOn: known(
        node(
            name,
            None,
            [part("Toggle", isOn=isOn, mark="./after")],
            [node("Text", parts=[caption(what), part("Label", style={"size": 24})])],
            "Choice",
        ),
        **{field: ""},
    )
    cell = lambda name, icon, active=None: node(
        name, None, [image(icon, target=True, sliced=False, keepsShape=True), part("ButtonPlus")], active=active
    )
    choices = [known(cell("Sign", None, False), iconImagePrefab="")] + [
        cell(f"Example{i}", f"GuildIcon/guild_{i:02}") for i in range(1, 17)
    ]
    kinds = [
        kind("Signs", tr("guild_signs", "圖案", "Signs"), "iconToggle", True),
        kind("Shields", tr("guild_shields", "盾牌", "Shields"), "frameToggle", False),
    ]
    return known(
        over(
            "GuildIconChoicePopup",
            "CrestPopup",
            860,
            580,
            tr("guild_crest", "公會標誌", "The crest"),
            [
                plate("Preview", at("ul", 32, 92, 240, 330), [emblem("Emblem", at("c", 0, 0, 190, 190), 2, 1)]),
                node("Kinds", at("ul", 296, 92, 420, 64), [grid(200, 64, 16, 2, (0, 0, 0, 0)), part("ToggleGroup")], kinds),
                node(
                    "Box",
                    at("ul", 296, 172, 532, 376),
                    [image("Panel/round16", well)],
                    [
                        known(
                            window("Choices", fill(10, 8, 10, 8), choices, grid(76, 76, 8, 6, (6, 6, 8, 8))),
                            iconImageAnchor="Content",
                        )
                    ],
                ),
                known(button("Confirm", at("dl", 32, 32, 240, 88), "Main", says("Confirm"), size=30), confirmBtn=""),
            ],
        ),
        guildIconChoicePopup="",
    )


# ---- all guilds


GUILDS = (
    ("Lantern", 3, 2, 18, 30, "From level 10", "Open to all", "Standing:Rank 12", "Join"),
    ("Harbour", 4, 1, 29, 30, "From level 25", "Open to all", "Standing:Rank 1", "Join"),
    ("星光牧場", 2, 4, 30, 30, "From level 0", "Open to all", "Standing:Rank 3", "Full"),
    ("Old Oak", 5, 3, 12, 25, "From level 5", "On request", "Standing:Not ranked", "By invitation"),
    ("Sundial", 14, 5, 7, 20, "From level 100", "Open to all", "Standing:Rank 184", "Join"),
)


def line_of(name, called="", icon=1, frame=1, count=0, most=0, level="", joining="", rank="", join="", active=None):
    """A guild that looks for members; a tap on it tells more."""
    value = lambda child, x, width, what, field, color=soft: known(
        text(child, at("l", x, 1, width, 40), what, 22, color, least=15), **{field: ""}
    )
    made = node(
        name,
        {"sizeDelta": [1184, 96]},
        [image("Panel/row", target=True), does("ClickCheckBtn"), sized(-1, 96)],
        [
            emblem("Emblem", at("l", 18, 1, 76, 76), icon, frame),
            known(told("Name", at("l", 112, 1, 200, 44), called, 28, bold=True, least=18), nameText=""),
            node(
                "Members",
                at("l", 320, 1, 116, 40),
                [row(4)],
                [
                    node("Icon", None, [image("Icon/people", sliced=False), sized(28, 28)]),
                    known(text("Count", None, str(count), 24, ink, bold=True), countText=""),
                    text("Slash", None, "/", 20, soft),
                    known(text("Most", None, str(most), 20, soft), maxCountText=""),
                ],
            ),
            value("Rank", 440, 210, rank, "rankText", accent),
            value("Level", 662, 150, level, "syncConditionText"),
            value("Joining", 826, 126, joining, "JoinTypeText"),
            known(
                node(
                    "Join",
                    at("r", 14, 2, 204, 72),
                    [does("ClickJoinBtn"), *([part("ButtonPlus", isInteractable=False)] if join != "Join" else [])],
                    [node("Face", children=[known(node("Text", parts=[part("Label", text=join, style={"size": 25})]), JoinBtnText="")])],
                    "MainButton",
                ),
                JoinBtn="",
            ),
        ],
        active=active,
    )
    return owner("GuildListItem", made)


def guilds():
    listed = endless(
        "Guilds",
        fill(12, 14, 12, 12),
        line_of("Guild"),
        row(8, "UpperLeft", (12, 12, 4, 12), True, expandsWidth=True),
        [line_of(f"Example{i}", *one) for i, one in enumerate(GUILDS)],
    )
    search = known(writing("Search", at("ur", 104, 14, 340, 68), tr("guild_search", "公會名稱", "Name of a guild"), 7), searchInputField="")
    save_screen(
        "GuildListUI",
        [
            meadow(),
            title_bar(tr("guild_find", "尋找公會", "Find a guild")),
            search,
            sign("Look", at("ur", 24, 14, 72, 70), "Icon/search", "SearchGuild", size=42),
            paper("Card", fill(24, 124, 24, 100), [known(listed, scroll="")]),
            sign("New", at("dl", 24, 18, 88, 88), "Icon/refresh", "RefreshGuildList", size=50),
            button("Quick", at("dr", 388, 18, 320, 92), "Plain", tr("guild_quick", "快速加入", "Join any"), "QuickJoinGuild", size=29),
            button("Found", at("dr", 24, 18, 348, 92), "Main", says("guild_create"), "ShowGuildCreateUI", size=30),
            known(node("Editor", fill(), template="GuildEditorUI", active=False), guildEditorUI=""),
        ],
    )


# ---- the best of them


def placed(name, rank=0, called="", icon=1, frame=1, id="", level=1, score="", active=None, gone=False):
    """A guild on the board; one that is no more leaves its rank empty."""
    medal = 0 < rank < 4
    badge = node(
        "Rank",
        at("l", 16, 1, 132, 72),
        [part("RankBadge", medal="./Medal", rankText="./Text")],
        [
            {**picture("Medal", at("c", 0, 0, 72, 72), f"Image/rank_{rank if medal else 1}"), "active": medal},
            text("Text", fill(), "" if medal or not rank else f"Rank {rank}", 26, soft, "Center", bold=True, least=16),
        ],
    )
    info = known(
        node(
            "Guild",
            fill(),
            children=[
                emblem("Emblem", at("l", 164, 1, 72, 72), icon, frame),
                known(told("Name", at("l", 256, 14, 300, 40), called, 28, bold=True, least=18), guildNameText=""),
                known(text("Id", at("l", 256, -18, 300, 28), id, 20, soft), guildIDText=""),
                node(
                    "Level",
                    at("r", 426, 1, 110, 40),
                    [row(4)],
                    [text("Sign", None, "Lv.", 22, soft), known(text("Value", None, str(level), 26, ink, bold=True), guildLevelText="")],
                ),
                node(
                    "Score",
                    at("r", 124, 1, 250, 40),
                    [row(6, "MiddleRight")],
                    [
                        node("Icon", None, [image("Icon/star", sliced=False), sized(32, 32)]),
                        known(text("Value", None, score, 28, accent, bold=True), guildScoreText=""),
                    ],
                ),
                known(sign("Look", at("r", 18, 2, 72, 68), "Panel/next", size=30), detailButton=""),
            ],
            active=not gone,
        ),
        infoGroup="",
    )
    none = known(
        {**text("Gone", fill(164, 0, 24, 0), tr("guild_gone", "這個公會已經解散", "This guild is no more"), 24, "#8C8371"), "active": gone},
        noExistRoot="",
    )
    made = node(
        name,
        {"sizeDelta": [1184, 92]},
        [image("Panel/row"), sized(-1, 92), part("ScrollFocusRow")],
        [known(badge, rankBadge=""), info, none],
        active=active,
    )
    return owner("GuildRankingItem", made)


def ranking():
    rows = [
        placed("Example0", 1, "Harbour", 4, 1, "G0000031", 12, "1,284,300"),
        placed("Example1", 2, "星光牧場", 2, 4, "G0000008", 11, "1,190,750"),
        placed("Example2", 3, gone=True),
        placed("Example3", 4, "Old Oak", 5, 3, "G0000112", 9, "870,220"),
        placed("Example4", 5, "Lantern", 3, 2, "G0000127", 6, "412,905"),
    ]
    board = known(
        endless(
            "Board",
            fill(12, 14, 12, 14),
            known(placed("Guild"), itemTemplate=""),
            row(8, "UpperLeft", (12, 12, 4, 12), True, expandsWidth=True),
            rows,
        ),
        scrollRect="",
        scrollFocus="",
    )
    board["components"].append(part("ScrollFocusController", scrollRect="./", viewport="./"))
    prize = known(node("Prize", None, template="RankingRewardEntry", active=False), rewardItemTemplate="")
    prizes = known(
        window("Prizes", fill(24, 14, 24, 14), [prize], row(8, "UpperLeft", (0, 0, 4, 12), True, expandsWidth=True)), contentRoot=""
    )
    prizes["active"] = False
    tabs = [
        known(tab("Now", None, tr("guild_this_week", "本週", "This week"), True), nowRankingToggle=""),
        known(tab("LastWeek", None, tr("guild_last_week", "上週", "Last week")), lastWeekRankingToggle=""),
        known(tab("Rewards", None, says("rank_rewards")), rewardToggle=""),
    ]
    for one in tabs:
        one["components"].append(sized(200, 60))
    save_screen(
        "GuildRankingUI",
        [
            meadow(),
            title_bar(tr("guild_best", "公會排行榜", "Guild ranking")),
            paper(
                "Card",
                fill(24, 16, 24, 148),
                [board, prizes, known(nobody("Nobody", "UnlockIcon/ranking", says("rank_nobody")), noInfoRoot="")],
            ),
            node("Tabs", at("ul", 44, 92, 700, 60), [row(10, "MiddleLeft"), part("ToggleGroup")], tabs),
        ],
    )


def all():
    banner_picture()
    guilds()
    ranking()
    member_card()
    editor()
    hall()
    card_of_others()
