#pragma once

#include <deque>
#include <string>

#include "net/MessageManager.h"
#include "net/MsgHander.h"
#include "protocol/login/CenterControl.records.h"
#include "protocol/login/Login.records.h"
#include "protocol/login/Post.records.h"

namespace PelkoProtocol {
struct ViewInfo_Notify;
}

// The login's messages. What the game does after a login and when a town comes is in LoginAnswers.cpp.
class LoginHandler : public GamePlay::MsgHander {
public:
    LoginHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    // Sends one of the login's requests. Their answers come here, not to an `Answers` table.
    template <class Fill>
    static void ask(PelkoProtocol::LOGINOUT_CMD command, Fill&& fill) {
        using PelkoProtocol::Loginout_Request;
        GamePlay::MessageManager::GetInstance()->Ask<Loginout_Request>([&](Loginout_Request& request) {
            request.bCommand = command;
            fill(request.stLoginoutRequestParam);
        });
    }
    static void ask(PelkoProtocol::LOGINOUT_CMD command) {
        ask(command, [](auto&) {});
    }
    // The login request carries secrets: they must never get into a log.
    void SendLoginRequest(const std::string& openId, const std::string& accessToken, bool relogin);
    void SendGetBuildingInfo(bool relogin);
    void askForNews();  // what a new day brings comes with the town, but the player stays where he is

    static bool g_isRelogin;               // this login continues a game that was already running
    static int m_gLoginRequestRetryCount;  // how often the server has asked for the same login again

private:
    void takeAnswer(const PelkoProtocol::CSMSG& msg);
    static void takeNews(const PelkoProtocol::GetBuildingInfoResponse& town);
    void takeResult(const PelkoProtocol::Loginout_Response& answer);
    void takeRefusal(const PelkoProtocol::Loginout_Response& answer);

    void OnLoginResponse(const PelkoProtocol::LoginResponse& login);
    void fetchTown();
    void OnGetBuildingInfo(const PelkoProtocol::GetBuildingInfoResponse& town);
    void OnGetDiamondInfo(const PelkoProtocol::GetDiamondResponse& answer);
    void OnNoticeResponse(const PelkoProtocol::Post_Response& answer);
    void OnViewInfoNotify(const PelkoProtocol::ViewInfo_Notify& notice);
    void OnTolvikNotify(const PelkoProtocol::SCCenterControlNotify& notice);

    std::deque<bool> townsAsked_;  // whether each was asked for its news alone
};
