/*
 * Binds the nodes of a ranking row to members and fills them for one player. The face gets the
 * player's picture, frame and name, while place, value and the choice between mark and button are
 * set directly.
 */
#include "Classes/middle/headMgr/RankRow.h"

const LayoutBinding RankRow::layout{
    "",
    "",
    {member<&RankRow::avatarHolder>("avatarHolder"), member<&RankRow::vipShellHolder>("vipShellHolder"),
     member<&RankRow::name>("name"), member<&RankRow::value>("value"), member<&RankRow::number>("number"),
     member<&RankRow::number1>("number1"), member<&RankRow::number2>("number2"),
     member<&RankRow::number3>("number3"), member<&RankRow::btnVisit>("btnVisit"),
     member<&RankRow::selfBg>("selfBg")},
    {button<&RankRow::pressVisit>("pressVisit")}};

void RankRow::show(uint64_t uid, int place, uint32_t rankedBy, bool isHere) {
    uid_ = uid;
    // The last argument is skipFetch: an unknown player leaves the face empty until the row is
    // filled again.
    face_.show(uid,
               {.head = avatarHolder,
                .vipFrame = vipShellHolder,
                .frameStyle = VIP_BOX_SMALL,
                .name = name,
                .shortensName = true},
               true);
    engine::Node* const best[] = {number1, number2, number3};
    // Place 2 shows only number2. Place 4 hides all three and shows the written number instead.
    for (int i = 0; i < 3; ++i) best[i]->setVisible(place == i + 1);
    number->setVisible(place > 3);
    number->setText(std::to_string(place));
    value->setText(std::to_string(rankedBy));
    selfBg->setVisible(isHere);
    btnVisit->setVisible(!isHere);
}
