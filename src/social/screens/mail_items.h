#pragma once

#include "social/mail_box_data.h"
#include "ui/widgets/buttons/button_plus.h"

namespace engine {
class Image;
class Label;
class ScrollArea;
struct Sprite;
}  // namespace engine

namespace client {

class InfoPage;
class ItemIcon;

/// What the player can do with a letter now. What is over can only be thrown away, and what still holds something only
/// be emptied.
bool CanClaim(const MailData& mail);
bool CanDelete(const MailData& mail);

/// A letter in the list.
class MailItem : public Component {
    DESCRIBE(MailItem, Component,
             FIELDS(titleTxt, dateTxt, claimIcon, COUNT(claimSprite, 2), noRewardTx, select, isGet, button))

 public:
    void SetData(const MailData& mail, bool isOpened);

    Ref<ButtonPlus> button;

 private:
    Ref<Label> titleTxt, dateTxt;
    Ref<Image> claimIcon;
    std::vector<std::shared_ptr<const Sprite>> claimSprite;  ///< with something in it, and emptied
    Ref<SceneObject> noRewardTx, select, isGet;
};

/// The letter that is opened.
class MailDetail : public Component {
    DESCRIBE(MailDetail, Component,
             FIELDS(Title, content, contentScrollRect, claimTxt, claimBtn, deleteBtn, itemIcons, infoPage, ItemGroup,
                    GetGroup))

 public:
    void Show(const MailDetailData& opened);
    void Hide();
    /// After a change of the letter; nothing can be done with it while the server is asked.
    void Refresh(bool isFree);
    /// Empty for none.
    std::string Shown() const { return mail ? mail->MailId : ""; }

    Ref<ButtonPlus> claimBtn, deleteBtn;

 private:
    void ShowThings(const std::vector<MailDetailData::MailRewardItem>& things);

    Ref<Label> Title, content, claimTxt;
    Ref<ScrollArea> contentScrollRect;
    std::vector<Ref<ItemIcon>> itemIcons;
    Ref<InfoPage> infoPage;  ///< tells of one of the things
    Ref<SceneObject> ItemGroup, GetGroup;

    std::shared_ptr<const MailData> mail;
};

}  // namespace client
