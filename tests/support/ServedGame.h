#pragma once

#include "server/Partner.h"
#include "tests/support/HeadlessGame.h"

// The whole game against its servers: it starts with its logos, logs in and shows a town. The first test of a
// process really starts it; the others begin at the login scene. Each has a player of its own, who is new to the
// server.
//
//     struct Fields : ServedGame {};
//     TEST_F(Fields, Grow) {
//         enterTown();
//         tap("field");
//     }
class ServedGame : public HeadlessGame {
protected:
    ServedGame();
    ~ServedGame() override;

    void start();      // up to the end of the resource check
    void enterTown();  // and on through a login
    void logIn();      // what the press on the login button does
    // Logs out and in again with the same account, and waits until its town shows.
    void logInAgain(const std::function<void()>& meanwhile = [] {});
    void storeAccount();  // tells the platform of an account that is new to the server and the game

    // The requests that the server has got, in their order: "3.1" is sub-command 1 of message 3.
    std::vector<std::string> requests;

    server::TownServer& town;
    const std::string webFolder;  // what the web server serves

private:
    const std::vector<std::string> searchPaths_;
};
