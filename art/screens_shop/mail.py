"""Letters, and the presents that lie in them."""
import draw
from parts import *

RED, BLUE = "#E5534B", "#3F7BF0"


def pictures():
    stripe = lambda x, color: f'<path d="M{x} 0h24l-12 20h-24z" fill="{color}"/>'
    theme.save("Panel/airmail", theme.svg(96, 20, "".join(stripe(x, (RED, BLUE)[x // 48 % 2]) for x in (0, 48, 96))))
    lid = draw.r(0, 0, 76, 18, 6, draw.light(RED, 0.25)) + draw.f("M29 2H43V16H29Z", "#FFE9A8")
    draw.icon(
        "Image/gift_open",
        draw.r(14, 44, 68, 42, 6, RED)
        + draw.f("M41 46H55V84H41Z", "#FFE9A8")
        + draw.r(14, 40, 68, 12, 6, draw.dark(RED, 0.45))
        + f'<g transform="translate(10 26) rotate(-16) scale(.94)">{lid}</g>'
        + draw.l("M20 60V78", "#FFFFFF", 4, 0.6),
    )


LETTERS = (
    ("A hat for the harvest", "6 days left", "gift", False),
    ("Thank you for the hunt", "3 days left", "open", True),
    ("Lantern: we meet on Friday", "12 days left", None, False),
    ("Compensation for last night's maintenance", "29 days left", "gift", False),
    ("Your place in the Rainbow Cup", "2 days left", "open", True),
)


def letter(name, title="", date="", gift=None, isRead=False, chosen=False, active=None):
    """A letter of the list: what is in it, and how long it stays."""
    icon = known(
        {**picture("Gift", fill(6, 6, 6, 6), "Image/gift_open" if gift == "open" else "ItemIcon/gift_red"), "active": bool(gift)},
        claimIcon="",
    )
    plain = known({**picture("Letter", fill(6, 6, 6, 6), "UnlockIcon/mail"), "active": not gift}, noRewardTx="")
    made = node(
        name,
        {"sizeDelta": [452, 100]},
        [image("Panel/row", target=True), does("ClickReadBtn"), sized(-1, 100)],
        [
            known(node("Chosen", fill(), [image("Panel/row_chosen")], active=chosen), select=""),
            node("Inside", at("l", 12, 1, 76, 76), children=[icon, plain]),
            known(text("Title", across("u", 14, 38, 102, 56), title, 24, bold=True, least=20, overflow="Ellipsis"), titleTxt=""),
            known(text("Date", across("d", 16, 30, 102, 56), date, 20, soft), dateTxt=""),
            known(picture("Done", at("r", 16, 1, 34, 34), "Panel/check", color=good), isGet=""),
        ],
        active=active,
    )
    made["children"][-1]["active"] = isRead
    return owner("MailItem", made, claimSprite=["ItemIcon/gift_red", "Image/gift_open"])


def mail():
    listed = endless(
        "Letters",
        fill(12, 14, 12, 12),
        letter("Letter"),
        row(6, "UpperLeft", (0, 0, 2, 12), True, expandsWidth=True),
        [letter(f"Example{i}", *one, chosen=i == 0) for i, one in enumerate(LETTERS)],
    )
    listed["components"].append(part("ScrollFocusController", scrollRect="./", viewport="./"))
    none = known(
        node(
            "Nothing",
            fill(),
            children=[
                picture("Picture", at("c", 0, 40, 140, 140), "UnlockIcon/mail"),
                text("Text", at("c", 0, -64, 400, 48), tr("mail_none", "沒有信件", "No letters"), 26, soft, "Center"),
            ],
            active=False,
        ),
        noneMail="",
    )
    words_ = (
        "Dear Lin,\n\nthe fields are golden, and everybody in the village helps. The sun is strong, so we made a straw hat for you. "
        "Wear it well!\n\nSee you at the market,\nMika"
    )
    gifts = (("SuitIcon/AT21001", "1", "b"), ("it00002", "99.9K", None), ("it00001", "120", None), ("it00500", "12", "b"))
    gifts += (("chest_gold", "1", None), ("treat_cake", "5", "a"), ("ticket_pet", "3", "a"))
    icons = [known(thing(f"Gift{i}", None, icon, count, rarity), itemIcons=[""]) for i, (icon, count, rarity) in enumerate(gifts)]
    content = known(text("Text", None, words_, 25, ink, wraps=True, anchor="Top"), content="")
    stamp = known(
        node(
            "Claimed",
            at("ur", 30, 20, 104, 104),
            [image("Event/stamp", "#FFFFFFD9", sliced=False)],
            active=False,
        ),
        GetGroup="",
    )
    action = lambda name, rect, look, inner, parts=(): node(name, rect, parts, [node("Face", children=[inner])], look + "Button")
    detail = known(
        owner(
            "MailDetail",
            paper(
                "Detail",
                fill(516, 16, 24, 100),
                [
                    node("Edge", across("u", 12, 20, 18, 18), [image("Panel/airmail", sliced=False, imageType="Tiled")]),
                    known(text("Title", across("u", 44, 48, 32, 150), "A hat for the harvest", 32, bold=True, least=20), Title=""),
                    known(
                        window("Words", fill(32, 246, 28, 104), [content], row(0, "UpperLeft", (0, 8, 4, 12), True, expandsWidth=True)),
                        contentScrollRect="",
                    ),
                    known(
                        plate(
                            "Gifts",
                            across("d", 122, 112, 20, 20),
                            [node("Icons", fill(10, 0, 10, 0), [grid(88, 88, 9, 7, (0, 0, 12, 12))], icons)],
                        ),
                        ItemGroup="",
                    ),
                    stamp,
                    known(
                        action("Delete", at("dl", 20, 20, 240, 84), "Plain", node("Text", parts=[tr("mail_delete", "刪除", "Delete")])),
                        deleteBtn="",
                    ),
                    known(
                        action("Claim", at("dr", 20, 20, 340, 88), "Main", known(node("Text", parts=[says("410018")]), claimTxt="")),
                        claimBtn="",
                    ),
                    known(node("Item", at("c", 0, 40, 560, 300), template="InfoPage", active=False), infoPage=""),
                ],
            ),
        ),
        MailDetail="",
    )
    shut = paper(
        "Shut",
        fill(516, 16, 24, 100),
        [
            picture("Picture", at("c", 0, 40, 200, 200), "UnlockIcon/mail", color="#FFFFFF80"),
            text("Text", at("c", 0, -104, 500, 48), tr("mail_choose", "打開一封信", "Open a letter"), 26, soft, "Center"),
        ],
    )
    counts = node(
        "Count",
        at("ur", 112, 20, 210, 56),
        [image("Panel/round16", "#2A3750"), row(5, "MiddleCenter")],
        [
            node("Icon", None, [image("UnlockIcon/mail", sliced=False), sized(38, 38)]),
            known(text("Number", None, "5", 26, WHITE, bold=True), QuantityTxt=""),
            text("Slash", None, "/", 22, "#C9D5E8"),
            known(text("Most", None, "100", 22, "#C9D5E8", bold=True), QuantityMaxTxt=""),
        ],
    )
    all_ = lambda name, rect, look, id, field: known(
        action(name, rect, look, known(node("Text", parts=[says(id), part("Label", style={"size": 24})]), **{field + "Txt": ""})),
        **{field + "Btn": ""},
    )
    column = {"anchorMin": [0, 0], "anchorMax": [0, 1], "pivot": [0, 0], "offset": [24, 108], "sizeDelta": [476, -208]}
    save_screen(
        "MailUI",
        [
            meadow(),
            title_bar(says("mail00001"), field="TitleTxt"),
            counts,
            sign("Info", at("ur", 24, 14, 72, 70), "Icon/help", "ClickInfoBtn", size=44),
            paper("List", column, [known(listed, scroll="", scrollFocus=""), none]),
            all_("DeleteRead", at("dl", 24, 18, 230, 76), "Plain", "mail00007", "deleteAll"),
            all_("ClaimAll", at("dl", 270, 18, 230, 76), "Main", "mail00005", "ClaimAll"),
            shut,
            detail,
        ],
    )


def all():
    pictures()
    mail()
