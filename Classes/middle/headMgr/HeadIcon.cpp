/*
 * Draws a head picture clipped by a mask and holds the VIP frame that belongs to it. The setIcon
 * calls for a player, a friend or an address first show the default picture and then ask HeadMgr,
 * which calls showPicture when the file is there. showPicture leaves the registration alone,
 * whereas setIcon with a file cancels what the icon was waiting for.
 */
#include "Classes/middle/headMgr/HeadIcon.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/middle/headMgr/HeadMgr.h"

namespace {

constexpr float softEdge = 0.05f;  // of the mask

}  // namespace

// "12_597_plat.jpg" passes; "", "..", "a/b.jpg" and "a\b.jpg" don't.
bool HeadIcon::isPictureName(std::string_view name) {
    return !name.empty() && name != "." && name != ".." && name.find_first_of("/\\") == name.npos;
}

bool HeadIcon::init() {
    picture_ = engine::Sprite::create();
    mask_ = engine::Sprite::create();
    mask_->setPicture("Npc/avatarMask.png");
    mask_->setAnchor({0, 0});
    setAnchor({0, 0});
    setStencil(mask_);
    setAlphaThreshold(softEdge);
    addChild(picture_);
    return ClipNode::init();
}

// The VIP frame is in another node's tree, so it doesn't go with the icon by itself.
HeadIcon::~HeadIcon() {
    if (vipBox_) vipBox_->removeFromParent();
}

void HeadIcon::setHolder(engine::Node* holder) {
    if (!holder) return;
    const engine::Size room = holder->contentSize(), mask = mask_->contentSize();
    // The smaller ratio keeps the whole mask inside the holder: a mask of 100 x 100 in a room of
    // 80 x 60 is scaled by 0.6. A mask without width is left alone, as it would divide by zero.
    if (mask.width > 0) mask_->setScale(std::min(room.width / mask.width, room.height / mask.height));
    holder->addChild(this);
    setContentSize(room);
    PelkoUtil::fitInto(picture_, room);
}

void HeadIcon::showPicture(std::string_view file) {
    picture_->setPicture(file);
    PelkoUtil::fitInto(picture_, contentSize());
}

void HeadIcon::setIcon(std::string_view file) {
    // Otherwise a picture asked for earlier could arrive later and replace this one.
    HeadMgr::getInstance()->unRegistHeadIcon(this);
    showPicture(file);
}

void HeadIcon::setIcon(std::string_view fileName, std::string_view address) {
    setDefaultIcon();
    HeadMgr::getInstance()->fetchPicture(this, fileName, address);
}

void HeadIcon::setIcon(uint64_t uid, bool skipFetch) {
    // This comes first because it also cancels earlier waiting; after the next call it would
    // cancel the new request.
    setDefaultIcon();
    HeadMgr::getInstance()->setHeadIcon(uid, this, skipFetch);
}

void HeadIcon::setIconOfFriend(std::string_view openId, bool skipFetch) {
    setDefaultIcon();
    HeadMgr::getInstance()->setHeadIcon(openId, this, skipFetch);
}

void HeadIcon::setVipBox(engine::Node* holder, VIP_BOX_STYLE style, int level) {
    // A late answer about another player must not change the frame that is set now.
    HeadMgr::getInstance()->unRegistVipBox(this);
    if (level < 1) return removeVipBox();
    if (!vipBox_) vipBox_ = VipBox::create();
    // The frame is placed in the middle of the holder once. While it has a parent, later calls
    // change only its style and level.
    if (holder && !vipBox_->parent()) {
        vipBox_->setPosition({holder->contentSize().width / 2, holder->contentSize().height / 2});
        holder->addChild(vipBox_);
    }
    vipBox_->setVipBox(style, level);
}

void HeadIcon::removeVipBox() {
    HeadMgr::getInstance()->unRegistVipBox(this);
    if (vipBox_) vipBox_->removeVipBox();
}

void HeadIcon::SetNeedMask(bool round) {
    setAlphaThreshold(round ? softEdge : 1);
}
