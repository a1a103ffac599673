/*
 * Shows a voice as a button with a width that follows its length, and plays or stops it when
 * pressed. Both the left and the right variant are filled alike, and setLeft() decides which one
 * is seen. Call setLeft() before setData(), which looks at the visible side to decide on the dot.
 * While the voice plays, a short timer polls VoiceMgr and puts the button back to rest at the end.
 */
#include "Classes/funcmodules/ChatModule/voice/ChatVoiceItemLayer.h"

#include "Classes/framework/UIComponent/LayoutUI.h"
#include "Classes/funcmodules/VoiceModule/VoiceMgr.h"
#include "engine/core/Format.h"

const LayoutBinding ChatVoiceItemLayer::layout{
    "panelChatVoiceItemLayer",
    "UI/Panel/panelChat/panelChatVoiceItem.ccbi",
    {extraMember<&ChatVoiceItemLayer::iconNew>("iconNew"), member<&ChatVoiceItemLayer::lyLeft>("lyLeft"),
     member<&ChatVoiceItemLayer::lyRight>("lyRight"),
     member<&ChatVoiceItemLayer::spVoiceLeftBar>("spVoiceLeftBar"),
     member<&ChatVoiceItemLayer::spVoiceRightBar>("spVoiceRightBar"),
     member<&ChatVoiceItemLayer::btnVoiceLeftPlay>("btnVoiceLeftPlay"),
     member<&ChatVoiceItemLayer::btnVoiceRightPlay>("btnVoiceRightPlay"),
     member<&ChatVoiceItemLayer::tfVoiceLeftTime>("tfVoiceLeftTime"),
     member<&ChatVoiceItemLayer::tfVoiceRightTime>("tfVoiceRightTime")},
    {button<&ChatVoiceItemLayer::pressVoicePlay>("pressVoicePlay")}};

namespace {

constexpr const char* timer = "end";

}  // namespace

bool ChatVoiceItemLayer::init() {
    Layer::init();
    root_ = LayoutUiUtil::CreateLayoutSkin(layout, this);
    if (!root_) return false;
    addChild(root_);
    return true;
}

void ChatVoiceItemLayer::setLeft(bool isLeft) {
    lyLeft->setVisible(isLeft);
    lyRight->setVisible(!isLeft);
}

void ChatVoiceItemLayer::setData(const std::string& info, bool isOfGuild) {
    constexpr int shortest = 100;
    const int pointsASecond = isOfGuild ? 10 : 20, longest = isOfGuild ? 300 : 320;
    info_ = info;
    iconNew->setVisible(isOfGuild && lyLeft->visible() && !VoiceMgr::getInstance()->isStored(info));
    // The button may have shown another voice before. A voice that is playing gets its animation
    // back, and otherwise checkEnd() stops a timer left over from the old one.
    if (VoiceMgr::getInstance()->isPlaying(info_)) {
        animate();
    } else {
        checkEnd();
    }
    int seconds = 0;
    std::string key, fileId;
    unsigned long bytes = 0;
    // On failure, or with no seconds or bytes, the old width and time stay, though info_ is
    // already the new text.
    if (!VoiceMgr::getInstance()->getVoiceFileData(info.c_str(), seconds, key, bytes, fileId) || seconds <= 0 ||
        !bytes)
        return;
    // Five seconds give 5 * 20 + 100 = 200 points, or 150 in the guild's chat. The inner min
    // bounds the seconds before the multiplication, so a huge value can't overflow; the outer one
    // caps the width.
    const int width = std::min(std::min(seconds, longest) * pointsASecond + shortest, longest);
    const engine::Size size{static_cast<float>(width), lyLeft->contentSize().height};
    for (engine::Node* part : std::initializer_list<engine::Node*>{
             lyLeft, lyRight, spVoiceLeftBar, spVoiceRightBar, btnVoiceLeftPlay, btnVoiceRightPlay})
        part->setContentSize(size);
    // A layout may have mirrored it, or hung it by its right edge.
    lyRight->setPosition(lyRight->position() - engine::Point{lyRight->boundingBox().x, 0});
    for (engine::Label* label : {tfVoiceLeftTime.get(), tfVoiceRightTime.get()})
        label->setText(engine::formatText("%d\"", {seconds}));
    iconNew->setPosition({size.width + 5, size.height / 2});
}

void ChatVoiceItemLayer::pressVoicePlay() {
    iconNew->setVisible(false);
    VoiceMgr* const voices = VoiceMgr::getInstance();
    // After a stop the timer is left to bring the button to rest at its next tick.
    if (voices->isPlaying(info_)) return voices->stopRecordingByKey(info_);
    voices->playRecording(info_, VOICE_FILE_MESSAGE);
    // If playing didn't begin, the first check returns the button to "idle".
    animate();
}

void ChatVoiceItemLayer::animate() {
    constexpr float interval = 0.15f;
    root_->run("play");
    schedule(
        timer, [this](float) { checkEnd(); }, interval);
}

// The button comes to rest when its voice has ended, or when another one has been started.
void ChatVoiceItemLayer::checkEnd() {
    if (VoiceMgr::getInstance()->isPlaying(info_)) return;
    unschedule(timer);
    root_->run("idle");
}
