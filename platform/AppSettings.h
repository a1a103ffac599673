#pragma once

// What this build of the app is called, and where its pages are.
namespace AppSettings {

constexpr const char* shareTitle = "Pelko";
constexpr const char* sharePage = "https://www.pelko.example/share.shtml";
constexpr const char* contractPage = "https://www.pelko.example/contract.shtml";
constexpr const char* contractPageEnglish = "https://www.pelko.example/contract_en.shtml";
constexpr const char* privacyPage = "https://www.pelko.example/privacy_guide.shtml";
constexpr const char* homePage = "https://www.pelko.example/index.shtml";
constexpr const char* gormPage = "https://www.pelko.example/gorm.shtml";

// The app store's installer: where it can be fetched (empty: nowhere), and its SHA-256 in hex. Another file of its
// name is never installed.
constexpr const char* gormInstaller = "";
constexpr const char* gormInstallerDigest = "";

}  // namespace AppSettings
