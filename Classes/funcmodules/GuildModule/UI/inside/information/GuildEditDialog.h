#pragma once

#include "Classes/funcmodules/GuildModule/UI/GuildForm.h"

// The master changes the guild's name, city and notice, or ends it.
class GuildEditDialog : public GuildForm {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::GuildEditDialog; }

    void showDialog(std::string_view name, int city, std::string_view notice);

protected:
    void _beforeShow() override;
    void _afterClose() override;

private:
    void cityPicked(engine::Object*);
    void pressSave();
    void pressExplode();
};
