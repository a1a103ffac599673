/*
 * Turns a material into the question how many of it to hand in. Both forms share `offered` for
 * what the player sees and differ in `take`, which sends the chosen number on as a guild task's or
 * a reward task's.
 */
#include "Classes/funcmodules/GuildModule/GuildMaterialChoice.h"

#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "data/ConfigMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/MaterialConfigData.h"

namespace {

constexpr int textValue = 343, textTotal = 344, textHandIn = 1313;

QuantityChoice offered(const PelkoProtocol::AcceInfo& material) {
    const int id = static_cast<int>(material.dwAcceID);
    QuantityChoice choice{.itemId = id,
                          .count = static_cast<int>(material.dwCount),
                          .valueTitle = gameText(textValue),
                          .totalTitle = gameText(textTotal),
                          .deed = textHandIn};
    // A material without a row in the table keeps the default name and value; the question can
    // still be asked.
    if (const auto* row = config<MaterialConfigData>().getMaterialConfigByID(id)) {
        choice.name = row->szName;
        choice.value = row->dwSellPrice;
    }
    return choice;
}

}  // namespace

QuantityChoice guildMaterialChoice(const PelkoProtocol::AcceInfo& material) {
    QuantityChoice choice = offered(material);
    // Passes the number alone: task and material come from the open task window.
    choice.take = [](int number) { guilds()->submitTaskMaterail(number); };
    return choice;
}

QuantityChoice guildMaterialChoice(const PelkoProtocol::AcceInfo& material, int rewardTask) {
    QuantityChoice choice = offered(material);
    choice.stockTitle = gameText(texts::atMost);
    // Task and id are captured by value, because `material` may be gone when the player answers.
    choice.take = [rewardTask, id = choice.itemId](int number) {
        guilds()->SendSubmitGuildOfferTask(rewardTask, id, number);
    };
    return choice;
}
