#pragma once

#include "tables/NTableManager.h"

// All texts of the game, a file for each language. "\n" in the file is a line break.
TABLE(NTableString, "string") {
    String Id = Cell("ID");
    String Value = Cell("VALUE").WithLineBreaks();
};

// The texts of the loading screen in all languages.
TABLE(NTableStringLoading, "string_loading") {
    String Id = Cell("ID");
    String Name = Cell("NAME");
    String Status = Cell("STATUS");  // unused
    String En = Cell("EN");
    String Chs = Cell("CHS");
    String Ch = Cell("CH");
    String Fr = Cell("FR");
    String Kr = Cell("KR");
    String De = Cell("DE");
    String Jp = Cell("JP");
    String Es = Cell("ES");
    String Ru = Cell("RU");
    String Th = Cell("TH");
    String Pt = Cell("PT");
    String Du = Cell("DU");
    String In = Cell("IN");
    String It = Cell("IT");
    String Tr = Cell("TR");
};

// The help dialog. A title, a question and an answer of one group belong together.
TABLE(NTableFaqs, "faqs") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int FaqGroup = Cell("FAQ_GROUP");
    String Type = Cell("TYPE", "word T Q A");  // title, question, answer
    String Text = Cell("TEXT", "string");
    String FestivalFaq = Cell("FESTIVAL_FAQ", "festival");  // only during that festival; "": always
};

// Texts that stand for "{12}" in the help dialog.
TABLE(NTableFaqsConfig, "faqs_config") {
    int Id = Cell("ID");  // the number in the braces
    String Name = Cell("NAME");
    String Text = Cell("TEXT", "string");
};

// Music and sounds.
TABLE(NTableAudio, "audio") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int Type = Cell("TYPE");                        // 0 music, else a sound
    String ProcedureName = Cell("PROCEDURE_NAME");  // clip of the low-latency player
    String Resource = Cell("RESOURCE", "sound");  // its name in the code; the file is Sound/<name>_en, or Music/<name>
    int MaxCount = Cell("MAX_COUNT");             // how many sound at once
    int MinInterval = Cell("MIN_INTERVAL");       // milliseconds between two starts
    int Overrun = Cell("OVERRUN");  // when all are busy: 1 drops the new one, else the oldest starts again
    int IsLocalization = Cell("IS_LOCALIZATION");  // 1: a file for each language
    int Scenes = Cell("SCENES");                   // WhereAudioPlay
};
