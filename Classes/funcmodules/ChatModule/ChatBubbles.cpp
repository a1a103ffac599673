// What the player speaks with: speakers in the world chat, bubbles in private.

#include "Classes/framework/Answers.h"
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/ChatModule/UI/ChatDialog.h"
#include "Classes/funcmodules/ChatModule/choice/ChatSettingDialog.h"
#include "Classes/funcmodules/ChatModule/choice/ChatSettingPrivateDialog.h"
#include "Classes/funcmodules/MarketModule/Market.records.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/Texts.h"
#include "data/tables/ChatConfigData.h"

using namespace PelkoProtocol;

namespace {

// Sends at once; the question about a bubble that still lasts belongs to UseBubbleProp.
void sendProp(int itemId) {
    askAndWait<Business_Market_Request>(CHAT_USE_BUBBLE_PROP, [=](auto& request) {
        request.stRequestParam.template arm<BubblePropUseReq>().iBubblePropID = itemId;
    });
}

// Fetching and changing are answered with the same kind of list in different arms of the response.
// The template parameter picks the arm, so both kinds of answer end in one method.
template <class Arm>
void speakersCame(const Business_Market_Response& answer) {
    chat()->speakersCame(answer.stResponseParam.arm<Arm>().stSpeakerList);
}
template <class Arm>
void bubblesCame(const Business_Market_Response& answer) {
    chat()->bubblesCame(answer.stResponseParam.arm<Arm>().stBubbleList);
}

// Each command must stand beside the arm that its answer fills; a wrong pair would read the list
// from other data.
const Answers<Business_Market_Response> answers{{{CHAT_SPEAKERS, speakersCame<SpeakerFetchRsp>},
                                                 {CHAT_USE_SPEAKER, speakersCame<SpeakerChangeRsp>},
                                                 {CHAT_BUBBLES, bubblesCame<BubbleFetchRsp>},
                                                 {CHAT_USE_BUBBLE, bubblesCame<BubbleChangeRsp>},
                                                 {CHAT_USE_BUBBLE_PROP, bubblesCame<BubblePropUseRsp>}}};

}  // namespace

void ChatMgr::sendSpeakerFetchReq() {
    askAndWait<Business_Market_Request>(CHAT_SPEAKERS);
}
// Nothing changes locally yet. The new choice takes effect when the answer brings a list with its
// iUseID.
void ChatMgr::sendSpeakerChangeReq(int speakerId) {
    askAndWait<Business_Market_Request>(CHAT_USE_SPEAKER, [=](auto& request) {
        request.stRequestParam.template arm<SpeakerChangeReq>().iSpeakerID = speakerId;
    });
}
void ChatMgr::sendBubbleFetchReq() {
    askAndWait<Business_Market_Request>(CHAT_BUBBLES);
}
// As with speakers, the bubble in use changes only with the answer.
void ChatMgr::sendBubbleChangeReq(int bubbleId) {
    askAndWait<Business_Market_Request>(CHAT_USE_BUBBLE, [=](auto& request) {
        request.stRequestParam.template arm<BubbleChangeReq>().iBubbleID = bubbleId;
    });
}

// The data is stored first, since the windows refreshed below should show the new list.
void ChatMgr::speakersCame(const SpeakerList& speakers) {
    data_.setSpeakers(speakers);
    if (isShowingChatDialog()) dialog_->updatePaoPao();
    if (auto* speakerChoice = whileOpen(speakerChoice_)) speakerChoice->updateDialog();
}

void ChatMgr::bubblesCame(const BubbleList& bubbles) {
    data_.setBubbles(bubbles);
    // Starting afresh drops the clocks of bubbles that are no longer in the list.
    bubbleTimes_.clear();
    for (const BubbleInfo& bubble : std::span(bubbles.astBubbleInfo, bubbles.dwNum)) {
        if (!bubble.dwUseTime) continue;  // its time hasn't begun
        // In use since 1000 for 3600 seconds, a bubble ends at 4600; if the answer's dwNewTime is
        // 1600, 3000 remain. All three numbers come from the answer, so the device's own time
        // doesn't matter. The sum is made in 64 bits, where two 32-bit values can't overflow.
        const int64_t end = int64_t{bubble.dwUseTime} + bubble.dwEffectiveTime;
        bubbleTimes_[bubble.iBubbleID].start(static_cast<int>(end - bubbles.dwNewTime));
    }
    if (auto* bubbleChoice = whileOpen(bubbleChoice_)) bubbleChoice->updateDialog();
}

// Gives 0 for a bubble that isn't in the list or whose time hasn't begun.
int ChatMgr::GetBubbleListLeftTime(int bubbleId) const {
    const auto time = bubbleTimes_.find(bubbleId);
    return time == bubbleTimes_.end() ? 0 : time->second.left();
}

// An item without a configuration row is ignored. If its bubble has no time left, the item is sent
// at once; otherwise the player is told the remaining time and the request goes out only from the
// callback.
void ChatMgr::UseBubbleProp(int itemId) {
    constexpr int stillLasts = 632;
    const auto* prop = config<ChatConfigData>().getBubblePropCfgByID(static_cast<uint32_t>(itemId));
    if (!prop) return;
    const int left = GetBubbleListLeftTime(prop->dwBubbleID);
    if (left < 1) return sendProp(itemId);
    askThen(gameText(stillLasts, {PelkoUtil::getNameInSentence(prop->dwBubbleID), PelkoUtil::toHHMMSS(left)}),
            [itemId] { sendProp(itemId); });
}
