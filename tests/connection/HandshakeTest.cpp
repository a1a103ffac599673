/*
 * Connects real clients to a town server in the same thread and checks how the handshake ends. A
 * client is created, gets its login, key mode and encryption, and connects, while the server works
 * whenever the client waits. After a success a heartbeat goes both ways, which shows that both
 * sides hold the same key. For the failures the server is told beforehand what to do wrong, and
 * the result code, the state and the socket are compared.
 */
#include "tests/connection/Peer.h"

using namespace PelkoProtocol;
using server::Fault;

namespace {

// 96 hex digits, so 384 bits. The server's options and the client's security info must name the
// same number, or the two would compute different keys.
const char* const prime =
    "FFFFFFFFFFFFFFFFC90FDAA22168C234C4C6628B80DC1CD129024E088A67CC74020BBEA63B139B22514A08798E3404DD";

void exchangeHeartbeat(const Client& client) {
    EXPECT_EQ(send(client, packed<Heartbeat_Request>()), 0);
    EXPECT_EQ(receive(client), Heartbeat_Response::messageId);
    // Nothing may follow the one answer, so a second look finds no whole message.
    EXPECT_EQ(receive(client), LYND_INCOMPLETE);
}

}  // namespace

TEST(Handshake, EveryLoginReachesTheServer) {
    const auto& settings = connectionSettings();
    const struct {
        int auth;
        uint16_t account;
        std::string appId, token;
    } logins[] = {
        {LYND_AUTH_NONE, 0, "", ""},
        {LYND_AUTH_SOREL_REFRESH_TOKEN, tagLYNDAccount::sorelOpenId, settings.sorelAppId, std::string(1022, 's')},
        {LYND_AUTH_LUMO_ACCESS_TOKEN, tagLYNDAccount::lumoOpenId, settings.lumoAppId, "token"},
    };
    Peer peer;
    for (const auto& login : logins) {
        Client client;
        const auto account = textAccount(login.account, std::string(255, 'p'));
        lyndapi_create(&client.handle);
        ASSERT_EQ(lyndapi_init(client, 0x60001, 101, login.auth, 3, 2, 102400), 0);
        // A client without a login gets neither token nor app id.
        if (login.auth) {
            ASSERT_EQ(lyndapi_set_token(client, login.token.data(), login.token.size()), 0);
            ASSERT_EQ(lyndapi_set_appid(client, login.appId.data(), login.appId.size()), 0);
        }
        ASSERT_EQ(lyndapi_set_account(client, &account), 0);
        ASSERT_EQ(connectTo(peer, client), 0) << login.auth;
        exchangeHeartbeat(client);
    }
}

TEST(Handshake, GuestsUseTheSecondGeneration) {
    Peer peer({.dhPrime = prime});
    const std::string appId = connectionSettings().lumoAppId;
    const auto account = textAccount(0x2001, "guest");
    // A guest may come with an empty token too, and both ways to make a key must work for him.
    for (const std::string token : {"token", ""}) {
        for (const int keyMode : {LYND_KEY_MAKING_SERVER, LYND_KEY_MAKING_DH}) {
            Client client;
            ASSERT_EQ(lyndapi_create_and_init(&client.handle, 0x60001, appId.data(), appId.size(), 102400,
                                              &account, token.data(), token.size()),
                      0);
            // This has to come before the connect, since key making by DH takes its prime from
            // here. Without it the connect ends with LYND_NO_DH, as the next test shows.
            ASSERT_EQ(lyndapi_set_security_info(client, 3, keyMode, prime), 0);
            ASSERT_EQ(connectTo(peer, client), 0) << token << keyMode;
            exchangeHeartbeat(client);
        }
    }
}

TEST(Handshake, EncryptionAsAgreed) {
    Peer peer;
    const std::pair<int, int> modes[] = {{LYND_ENCRYPT_AES, LYND_KEY_MAKING_SERVER},
                                         {LYND_ENCRYPT_AES2, LYND_KEY_MAKING_SERVER},
                                         {LYND_ENCRYPT_AES, LYND_KEY_MAKING_NONE}};
    for (const auto& [encryption, keyMode] : modes) {
        Client client;
        prepareLumo(client, encryption, keyMode);
        ASSERT_EQ(connectTo(peer, client), 0) << encryption;
        exchangeHeartbeat(client);
    }
    Client client;
    prepareLumo(client, LYND_ENCRYPT_AES, LYND_KEY_MAKING_DH);
    EXPECT_EQ(connectTo(peer, client), LYND_NO_DH) << "there are no parameters without lyndapi_set_security_info";
    // Set in the handle itself, so that the same client can try once more with another mode after
    // its failed connect.
    client.handle->iKeyMode = LYND_KEY_MAKING_INAUTH;
    EXPECT_EQ(connectTo(peer, client), LYND_PEER_CLOSED) << "the server has no such key";
}

TEST(Handshake, AnAnswerMayComeInPieces) {
    Peer peer;
    Client client;
    prepareLumo(client);
    // The fault must be set before the connect, because the whole handshake runs inside that call.
    peer.server.provoke(Fault::threePieces, 0);
    EXPECT_EQ(connectTo(peer, client), 0);
    exchangeHeartbeat(client);
}

TEST(Handshake, FailuresHaveTheirCodes) {
    Peer peer;
    // All but the last case fail at the server's first answer, so the state stays at
    // LYND_SYN_SENT. A client is queued only after its login, hence LYND_AUTHENTICATED.
    const struct {
        Fault fault;
        uint32_t reason;
        int result, state;
    } cases[] = {
        {Fault::silence, 0, LYND_INCOMPLETE, LYND_SYN_SENT},
        {Fault::close, 0, LYND_PEER_CLOSED, LYND_SYN_SENT},
        {Fault::reset, 0, LYND_NETWORK_ERROR, LYND_SYN_SENT},
        {Fault::stop, 8, LYND_PEER_STOPPED, LYND_SYN_SENT},
        {Fault::stop, 10001, LYND_SERVER_FULL, LYND_SYN_SENT},
        {Fault::wrongMagic, 0, LYND_BAD_MAGIC, LYND_SYN_SENT},
        {Fault::newerHead, 0, LYND_UNPACK_FAILED, LYND_SYN_SENT},
        {Fault::tooLong, 0, LYND_ILLEGAL_PACKAGE, LYND_SYN_SENT},
        {Fault::wait, 0, LYND_QUEUED_BY_SERVER, LYND_AUTHENTICATED},
    };
    for (const auto& expected : cases) {
        Client client;
        prepareLumo(client);
        peer.server.provoke(expected.fault, expected.reason);
        // Silence ends only when the time is up, so half a second is given instead of ten.
        EXPECT_EQ(connectTo(peer, client, 500), expected.result) << static_cast<int>(expected.fault);
        EXPECT_EQ(client.handle->iState, expected.state);
        EXPECT_EQ(client.handle->iSocket >= 0, expected.fault == Fault::wait) << "only a queued client keeps it";

        int stopped = 0, reason = 0;
        // The query itself succeeds in each case. The server's reason is kept even where the
        // result has a code of its own, as 10001 has with LYND_SERVER_FULL.
        EXPECT_EQ(lyndapi_query_stopped(client, &stopped, &reason), 0);
        EXPECT_EQ(stopped, expected.fault == Fault::stop);
        EXPECT_EQ(reason, expected.reason);
    }
    Client client;
    prepareLumo(client);
    // Here no fault is provoked: the server itself compares the app id and says no.
    lyndapi_set_appid(client, "other", 5);
    EXPECT_EQ(connectTo(peer, client), LYND_PEER_STOPPED) << "the server refuses this login";
}

TEST(Handshake, NobodyThere) {
    Client client;
    prepareLumo(client);
    EXPECT_EQ(lyndapi_start_connection(client, "tcp://127.0.0.1:1?reuse=1", 10000), LYND_CONNECT_FAILED);
    EXPECT_EQ(lyndapi_start_connection(client, "udp://127.0.0.1:1", 10000), LYND_CONNECT_FAILED);
    // No connection came about, so the state never gets as far as in the failures above.
    EXPECT_EQ(client.handle->iState, LYND_CONNECTING);
    EXPECT_EQ(lyndapi_start_connection(client, "", 10000), LYND_BAD_ARGUMENT);
}

TEST(Handshake, SetUpRefusesWhatCannotWork) {
    // Each try has a handle of its own, so no refused setting reaches the next. The arguments are
    // the login, the encryption and the key mode, and one of them is wrong at a time.
    const auto initWith = [](int auth, int encryption, int keyMode) {
        Client client;
        lyndapi_create(&client.handle);
        return lyndapi_init(client, 0x60001, 101, auth, encryption, keyMode, 100);
    };
    EXPECT_EQ(initWith(5, 3, 2), LYND_BAD_ARGUMENT);
    EXPECT_EQ(initWith(LYND_AUTH_UNIFIED_TOKEN, 3, 2), LYND_BAD_ARGUMENT);
    EXPECT_EQ(initWith(0, 3, 4), LYND_BAD_KEY_MODE);
    EXPECT_EQ(initWith(0, 1, 2), LYND_BAD_ENCRYPT_METHOD);
    // 3 and 2 are fine with other logins. This one is refused because its key can't be made by the
    // server.
    EXPECT_EQ(initWith(LYND_AUTH_UNIFIED_SIGNATURE, 3, 2), LYND_KEY_MUST_COME_WITH_LOGIN);

    Client client;
    prepareLumo(client);
    // One long text serves all limits, as each call takes only its beginning: 32 characters pass
    // for an app id and 33 don't, 1024 for a token and 1025 don't.
    const std::string text(1025, 'x');
    tagLYNDAccount account;
    account.uFormat = tagLYNDAccount::text;
    text.copy(account.stAccountValue.szID, 256);
    EXPECT_EQ(lyndapi_set_account(client, &account), LYND_NO_ROOM) << "256 characters";
    EXPECT_EQ(lyndapi_set_appid(client, text.data(), 32), 0);
    EXPECT_EQ(lyndapi_set_appid(client, text.data(), 33), LYND_TOO_LONG);
    EXPECT_EQ(lyndapi_set_token(client, text.data(), 1025), LYND_TOO_LONG);
    EXPECT_EQ(lyndapi_set_security_info(client, 3, 2, ""), LYND_UNSUPPORTED);

    // Such a token is stored, but no auth request can carry it.
    Peer peer;
    EXPECT_EQ(lyndapi_set_token(client, text.data(), 1024), 0);
    EXPECT_EQ(connectTo(peer, client), LYND_PACK_FAILED);
}
