/*
 * Shows a town's visitors as a row of heads. The view keeps the list, and each cell gets only an
 * id, from which it draws the face and opens the card.
 */
#include "Classes/funcmodules/PersonalModule/UI/VisitorTableView.h"

#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"

const LayoutBinding VisitorItemCell::layout{"panelPlayerInfo_visitorItem",
                                            "UI/Panel/panelPlayerInfo/panelPlayerInfo_visitorItem.ccbi",
                                            {member<&VisitorItemCell::avatarHolder>("avatarHolder"),
                                             member<&VisitorItemCell::vipShellHolder>("vipShellHolder")},
                                            {button<&VisitorItemCell::_pressIcon>("pressIcon")}};

void VisitorItemCell::setData(uint64_t uid) {
    // Kept for `_pressIcon()`, and overwritten whenever the cell is filled for another visitor.
    uid_ = uid;
    face_.show(uid, {.head = avatarHolder, .vipFrame = vipShellHolder}, true);
}

void VisitorItemCell::_pressIcon() {
    profiles()->ShowStrangerInfoDialog(true, uid_);
}

bool VisitorTableView::init(engine::Size size) {
    return PeopleList::init(size, {.cell = {102, 100}, .grid = false});
}

void VisitorTableView::setData(const PelkoProtocol::VisitedList& visitors) {
    visitors_ = visitors;
    // After the list is stored, since the row count and the ids are read from it.
    reload();
}

void VisitorTableView::fillCell(engine::TableCell* cell, int row) {
    // The cast holds because `createCell()` makes nothing but `VisitorItemCell`.
    static_cast<VisitorItemCell*>(cell)->setData(playerAt(row));
}
