#include "Classes/funcmodules/MessageBoardModule/MessageBoardMgr.h"

#include <algorithm>

#include "Classes/framework/Requests.h"
#include "Classes/framework/WindowWords.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MessageBoardModule/UI/MessageAddDialog.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/ShareModule/ShareMgr.h"
#include "data/TextNumbers.h"
#include "data/player/DataManager.h"
#include "engine/core/Singleton.h"

using namespace PelkoProtocol;

namespace {

const WindowWords words{
    {"message", [](auto&) { board()->ShowMsbAddDialog(true, MessageBoardMgr::publicMessage, 0, false, false); }}};

}  // namespace

MessageBoardMgr* MessageBoardMgr::GetInstance() {
    return singleton<MessageBoardMgr>();
}

MessageBoardMgr::MessageBoardMgr() = default;
MessageBoardMgr::~MessageBoardMgr() = default;

bool MessageBoardMgr::ResetModuleData() {
    ClearMsg();
    return true;
}

void MessageBoardMgr::FetchNewMsg() {
    const int count = static_cast<int>(messages_.size());
    if (!total_ || count < total_) SendFetchMsbRequest(count);
}

void MessageBoardMgr::ClearMsg() {
    messages_.clear();
    total_ = 0;
}

void MessageBoardMgr::ShowMsbAddDialog(bool show, int kind, uint64_t toUid, bool isReply, bool toGuild) {
    if (!show) {
        if (dialog_) dialog_->show(false);
        return;
    }
    madeOnce(dialog_);
    dialog_->setWhisper(kind);
    dialog_->setToWhom(toUid ? toUid : DataManager::getInstance()->getCurrentUid());
    dialog_->setIsReply(isReply);
    dialog_->setIsToGuild(toGuild);
    dialog_->show(true);
}

// --- Answers.

void MessageBoardMgr::FetchMsbRsp(const FetchMessageBoardRsp& page) {
    if (isAtHome()) {
        player()->setMessageBoardNew(0);
        MainUIMgr::getInstance()->SetMessageBoardNewVisible(false);
    }
    total_ = page.wTotalNumber;
    const MessageBoardList& list = page.stMessageBoardList;
    const size_t count = messages_.size();
    for (size_t i = 0; i < list.wNumber; i++) {
        const MessageBoard& message = list.astMessageBoard[i];
        const size_t place = page.wOffset + i;
        if (place < count) {
            messages_[place] = message;
        } else if (!std::ranges::count(messages_, message.iIndex, &MessageBoard::iIndex)) {
            messages_.push_back(message);  // known ones come again when somebody has written meanwhile
        }
        if (message.ullSender) friends()->SendSnapRequest(message.ullSender);
    }
    _updateUI();
}

// The board is fetched again, since only the server knows the new message's place on it. The player's own board is
// fetched only while he reads it: fetching it clears the mark for new messages, which he may not have seen. Its
// tab asks for it when he opens that.
void MessageBoardMgr::beginAnew() {
    ClearMsg();
    if (!isAtHome() || profiles()->isOwnBoardShowing())
        SendFetchMsbRequest(0);
    else
        _updateUI();
}

void MessageBoardMgr::AddMsbRsp(const AddMessageBoardRsp& answer, uint64_t boardUid) {
    constexpr int feed = 4;
    beginAnew();
    player()->setPrivateMsgTimes(answer.wMBWhisperRemainTimers);
    if (boardUid != DataManager::getInstance()->getCurrentUid()) {
        tell(texts::hasBeenSent);
    } else if (boardUid != UserData::g_UserId) {
        ShareMgr::GetInstance()->ShareToOneFriend(feed, boardUid, nullptr, "");
    }
}

void MessageBoardMgr::DelMsbRsp(const DelMessageBoardRsp& answer) {
    const auto deleted = std::ranges::find(messages_, answer.iIndex, &MessageBoard::iIndex);
    if (deleted != messages_.end()) {
        messages_.erase(deleted);
        total_ = std::max(total_ - 1, 0);
    }
    // The last row stays until more come: an empty board would say that there are none.
    messages_.empty() && total_ ? FetchNewMsg() : _updateUI();
}

void MessageBoardMgr::DelAllMsbRsp() {
    if (messages_.empty()) return;
    ClearMsg();
    _updateUI();
}

void MessageBoardMgr::_updateUI() {
    profiles()->setMsbData(messages_);
}
