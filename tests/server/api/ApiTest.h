/*
 * Gives API tests a fixture that also plays the app behind the server code, so that callbacks and
 * requests to quit, change the screen or show maintenance end up as texts in one list, notes.
 * Comparing that list checks the order as well. The fixture brings no FakeGameServer; a test that
 * wants answers makes one.
 */
#pragma once

#include "server/api/Server.h"
#include "server/api/ServerAppPort.h"
#include "tests/framework/FloorsAbove.h"
#include "tests/platform/FreshStart.h"
#include "tests/server/FakeGameServer.h"

#include <gmock/gmock.h>

// Writes down what callbacks hear and what is asked of the app, in order.
class ApiTest : public FreshStart, game::ServerAppPort
{
protected:
    using Call = game::FakeGameServer::Call;

    ApiTest()
    {
        above.localeText = [](std::string_view key) { return "<" + std::string(key) + ">"; };
        // The deleter does nothing, because the test framework owns the fixture and this pointer
        // does not.
        ServerAppPort::Use({static_cast<ServerAppPort*>(this), [](ServerAppPort*) {}});
    }

    // Its note is "name true" or "name false".
    game::Server::Callback Note(const std::string& name)
    {
        return [this, name](bool success) { notes.push_back(name + (success ? " true" : " false")); };
    }
    std::vector<std::string> Take() { return std::exchange(notes, {}); }

    game::FloorsAbove above;
    game::Server& server = game::Server::Instance();
    game::ServerRequestManager& transport = game::ServerRequestManager::Instance();
    std::vector<std::string> notes;
    std::function<void()> closeMaintenance;
    bool isLeaving = false;

private:
    std::string Country() const override { return "kr"; }
    bool IsLeaving() const override { return isLeaving; }
    void GotoTitle() override { notes.push_back("title"); }
    void GotoMarket() override { notes.push_back("market"); }
    void Quit() override { notes.push_back("quit"); }
    void AskToQuit() override { notes.push_back("quit?"); }
    void ShowMaintenance(const std::string& text, std::function<void()> closed) override
    {
        notes.push_back("maintenance " + text);
        // Kept and not called, so that a test decides when the message is closed.
        closeMaintenance = std::move(closed);
    }
};
