#pragma once

#include "standin/reports/Journal.h"
#include "tests/player/Journey.h"

// A grown-up with an account: guests meet neither the age gate nor notices, and so no ads.
class ServicesJourney : public Journey
{
protected:
    using Lines = std::vector<std::string>;
    static constexpr int FIRST_STAGE_WITH_ADS = 8;

    ServicesJourney() { server.KeepVisits(); }

    void StartAt(int stage)
    {
        server.StartPlayersWith([stage](standin::Player& books) { books.SkipTo(stage); });
        phone.Start();
        player.Tap("BTN_AgreeAll").Tap("BTN_SNSLogin").Tap("BTN_Account1").ReachHome();
    }

    // For each call of that name, the values of these parameters that aren't empty.
    Lines Calls(std::string_view name, std::initializer_list<std::string_view> parameters = {}) const
    {
        Lines lines;
        for (const standin::Visit& visit : server.Visits())
        {
            for (const standin::Visit::Call& call : visit.calls)
            {
                if (call.name == name)
                    lines.push_back(ValuesOf(call.parameters, parameters));
            }
        }
        return lines;
    }

    static std::string ValuesOf(const platform::HttpForm& form, std::initializer_list<std::string_view> names)
    {
        std::string values;
        for (const auto& [name, value] : form)
        {
            if (!value.empty() && std::ranges::count(names, name) > 0)
                values += (values.empty() ? "" : " ") + value;
        }
        return values;
    }
};
