/*
 * Names the means of payment, and checks whether the player can pay or has reached a level. The
 * payment functions share `payTypes`, searched by attribute id. For an id that is not listed the
 * texts are empty, but the check of the amount passes.
 */
#include <algorithm>

#include "Classes/framework/util/FormatString.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"

namespace {

// An attribute that can pay, and the numbers of its texts. Hammers have only signs: no text here names
// them or says that they are too few.
struct PayType {
    int attribute, name, tooFew, signs[2];
};
// A 0 stands for a text that does not exist, so test for it before asking for one.
constexpr PayType payTypes[] = {
    {1, 51, 81, {286, 425}},
    {3, 53, 87, {288, 427}},
    {4, 45, 30, {287, 426}},
    {12, 0, 0, {289, 428}},
};

const PayType* findPayType(int id) {
    const auto* found = std::ranges::find(payTypes, id, &PayType::attribute);
    return found == std::end(payTypes) ? nullptr : found;
}

}  // namespace

std::string PelkoUtil::payTypeStr(int payType, int count) {
    const PayType* type = findPayType(payType);
    return type && type->name ? gameText(type->name, {}, count) : "";
}

std::string PelkoUtil::getAttrIconByPayType(int payType, int style) {
    const PayType* type = findPayType(payType);
    // Style 1 reads signs[0] and style 2 signs[1]; any other would reach outside the array.
    return type && (style == 1 || style == 2) ? gameText(type->signs[style - 1]) : "";
}

bool PelkoUtil::CanEnoughByPayType(int payType, int amount) {
    const PayType* type = findPayType(payType);
    // Type 12 leaves here too, before its amount is compared.
    if (!type || !type->tooFew) return true;
    if (player()->GetAttributeValueByID(payType) >= amount) return true;
    tell(type->tooFew);
    return false;
}

bool PelkoUtil::FunctionByOpenLevel(int level) {
    if (player()->getCurLevel() >= level) return true;
    tell(FormatString256(gameText(texts::thisOpensAtLevel), {level}));
    return false;
}
