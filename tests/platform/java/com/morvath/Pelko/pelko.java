package com.morvath.Pelko;

import java.util.ArrayList;
import java.util.Arrays;
import java.util.List;

/** An activity that writes down what the game asks of it. */
public class pelko {
    private static final List<String> record = new ArrayList<>();

    /** What was asked since the last call, a line each. */
    public static String takeRecord() {
        String lines = String.join("\n", record);
        record.clear();
        return lines;
    }

    private static void note(String method, Object... arguments) {
        record.add(method + Arrays.toString(arguments));
    }

    public static native void kondelInit();
    public static native void surfaceCreated(int width, int height);
    public static native void onExit();
    public static native void onGetPosInfo(int latitude, int longitude, String city);
    public static native void onGetPhoto(byte[] photo);
    public static native void onPayGameServiceCallback(int kind);
    public static native int getLevel();
    public static native void onShowDiffRoleTips(int textId);
    public static native void setFrellJumpUid(String uid);

    /** Calls the entry of that name as the application would. */
    public static int enter(String name) {
        if (name.startsWith("load ")) {
            System.load(name.substring(5));
            return 0;
        }
        switch (name) {
            case "kondelInit": kondelInit(); return 0;
            case "onExit": onExit(); return 0;
            case "onGetPosInfo": onGetPosInfo(52, -13, "Köln 🏡"); return 0;
            case "onGetPhoto": onGetPhoto(new byte[] {1, -2, 3}); return 0;
            case "onPayGameServiceCallback": onPayGameServiceCallback(0); return 0;
            case "getLevel": return getLevel();
            case "onShowDiffRoleTips": onShowDiffRoleTips(107); return 0;
            case "setFrellJumpUid": setFrellJumpUid("12345678901"); return 0;
            case "surfaceCreated": surfaceCreated(1136, 640); return 0;
            case "special": return com.morvath.Pelko.web.WebView.checkSpecialUrl("ui:mail");
            case "ordinary": return com.morvath.Pelko.web.WebView.checkSpecialUrl("https://example.org/");
            case "pageFinish": com.morvath.Pelko.web.WebView.pageFinish(); return 0;
            default: return -1;
        }
    }

    public static void openPage(String url) { note("openPage", url); }
    public static void confirmExit() { note("confirmExit"); }
    public static void addNotify(String text, int seconds) { note("addNotify", text, seconds); }
    public static void clearLocalNotifies() { note("clearLocalNotifies"); }
    public static void getCNBylocation() { note("getCNBylocation"); }
    public static int isLocationPermissionGranted() { return 1; }
    public static void SaveAsJpeg(String path, int width, int height) { note("SaveAsJpeg", path, width, height); }
    public static void saveDrawScreenPic(String path) { note("saveDrawScreenPic", path); }
    public static String GetStoragePath() { return null; }
    public static void PayForMoney(int amount) { note("PayForMoney", amount); }
    public static void LaunchVarnSaveCurrencyView(String a, String b) { note("LaunchVarnSaveCurrencyView", a, b); }
    public static void LaunchLumoVipMonthView(int a, int b) { note("LaunchLumoVipMonthView", a, b); }
    public static void openGorm() { throw new IllegalStateException("no store"); }
    public static String getPF() { return "pf"; }
    public static String getVersionName() { return "1.25 – 🏡"; }
    public static void ShowLowVersion() { note("ShowLowVersion"); }
    public static void ShowProgress() { note("ShowProgress"); }
    public static void DismissProgress() { note("DismissProgress"); }
    public static void delAllFile(String path) { note("delAllFile", path); }
    public static int CheckNetworkType() { return 1; }
    public static void SetFrellTag(String tag) { note("SetFrellTag", tag); }
    public static void DeleteFrellTag(String tag) { note("DeleteFrellTag", tag); }
    public static void SetFrellAccount(String account) { note("SetFrellAccount", account); }
    public static void InstallApk(String path) { note("InstallApk", path); }
    public static void startRecording(String path) { note("startRecording", path); }
    public static void finishRecording() { note("finishRecording"); }
    public static void stopRecording(int reason) { note("stopRecording", reason); }
    public static int playRecording(String path) { note("playRecording", path); return 7; }
    public static int isRecording() { return 1; }
    public static int isPlayingVoice() { return 1; }
    public static int getPlayingTime() { return 1200; }
    public static int getRecordingTime() { return 3400; }
    public static int isAudioPermissionGranted() { return 1; }
    public static void ShareToSorelPhoto(String path) { note("ShareToSorelPhoto", path); }
    public static void ShareToSorelFriend(String a, String b, String c) { note("ShareToSorelFriend", a, b, c); }
    public static void showDiffRoleTips(int textId) { note("showDiffRoleTips", textId); }
    public static void OpenUrl(String url, int x, int y, int width, int height, boolean flag) {
        note("OpenUrl", url, x, y, width, height, flag);
    }
    public static void closeWebView() { note("closeWebView"); }
    public static void goTop() { note("goTop"); }
    public static int getWinWidth() { return 1920; }
    public static int getWinHeight() { return 1080; }
}
