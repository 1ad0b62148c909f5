/*
 * Serves three ways of selling: goods priced in diamonds, purchases in the platform's store, and
 * goods paid by text message. The shop frame comes first and the goods follow by type, with the
 * type repeated in the answer. Store purchases are reported with their order data, and order IDs
 * to be consumed travel as lists in both directions. Text message goods are nested, first by
 * telephone company and then by item.
 */
#pragma once
#include "lobbyproto/records.hpp"

// The shop, purchases in the store, and goods paid by text message.

struct st00_GOODSDATA01 {
    String szITEMCODE, szSPRITENAME;
    Byte nONBONUS;
    // So 1250 is 12.5 percent; a whole-number division by 100 would drop the half.
    Long nBONUSPER; // percent x 100
    Byte nISHOT, nDIAMONDTYPE;
    Money nRECVALUE;     // the gold
    Money nDIAMONDVALUE; // the price
    Money nBASICVALUE;   // shown beside the bonus
};
struct st00_SMSGOODSDATA01 {
    String szSMSNUMBER, szSMSTEXT;
    // Gold is a Long here but Money in st00_GOODSDATA01, so code shared by both kinds has to
    // convert.
    Long nRECVALUE, nRECVALUEBONUS;
    Byte nONBONUS;
    Long nBONUSPER, nPAIDVALUE;
    String szSPRITENAME, szTEXTVALUE;
};
// The goods of one telephone company.
struct st00_SMSGOODSDATA_COP {
    List<st00_SMSGOODSDATA01> lVALUES;
    String szCOMPANY, szGUIDEMSG;
};

struct R_00_DATA_IABKEY01 {
    static constexpr int ID = 8;
    String szLICENCEKEY;
};
using S_00_REQ_SHOPINFO01 = EmptyRequest<92>;
struct R_00_SHOW_SHOP {
    static constexpr int ID = 93;
    Money nGAMEMONEY, nSILVER;
    Byte nREVIEWMODE; // iOS approval
    Byte nBTN_COUPON;
    // Any value but 0 counts, so do not compare with 1.
    Byte nRECOMMEND; // not 0: the server suggests to buy
    Byte nBTN_SMS, nBTN_SILVER;
    String szSILVER_URL;
};
struct S_00_REQ_GOODSLIST01 {
    static constexpr int ID = 94;
    Seq nIDX;
    Byte nGOODSTYPE;
};
struct R_00_REF_GOODSLIST01 {
    static constexpr int ID = 95;
    // Repeats the type that was asked for, so an answer can be put under the right tab even after
    // the player has switched.
    Byte nGOODSTYPE;
    List<st00_GOODSDATA01> lGOODSLIST;
};
struct S_00_REQ_IABCONSUMEORDER01 {
    static constexpr int ID = 96;
    Seq nIDX;
    ShortList<String> lORDERIDLIST;
};
struct R_00_DATA_IABCONSUMEORDER01 {
    static constexpr int ID = 97;
    ShortList<String> lORDERIDLIST;
};
struct S_00_REQ_SAVEINAPPLOG01 {
    static constexpr int ID = 98;
    Seq nIDX;
    // Tells which of the fields below matter: the product token is for Android, the receipt keys
    // are for iOS. All of them exist in the message whatever the platform.
    Byte nPLATFORM; // __PLATFORMCODE
    String szORDERID, szPACKAGENAME, szPRODUCTID, szAND_PRODUCTTOKEN;
    String szIOS_RECEIPTKEY1, szIOS_RECEIPTKEY2;
};
using R_00_SUCC_SAVEINAPPLOG01 = EmptyMessage<99>;
using S_00_REQ_INAPPGOODSLIST01 = EmptyRequest<185>;
struct R_00_SHOW_INAPPGOODSLIST01 {
    static constexpr int ID = 186;
    List<st00_GOODSDATA01> lGOODSLIST;
};
using S_00_REQ_SMSGOODSLIST01 = EmptyRequest<187>;
struct R_00_SHOW_SMSGOODSLIST01 {
    static constexpr int ID = 188;
    List<st00_SMSGOODSDATA_COP> lSMSGOODSLIST;
    // For the whole window; each company has a guide text of its own in its entry.
    String szGUIDEMSG;
    Byte nISGUIDETABLE;
};
using S_00_REQ_SILVERBUYPATH01 = EmptyRequest<189>;

using ShopMessages =
    Messages<R_00_DATA_IABKEY01, S_00_REQ_SHOPINFO01, R_00_SHOW_SHOP, S_00_REQ_GOODSLIST01, R_00_REF_GOODSLIST01,
             S_00_REQ_IABCONSUMEORDER01, R_00_DATA_IABCONSUMEORDER01, S_00_REQ_SAVEINAPPLOG01, R_00_SUCC_SAVEINAPPLOG01,
             S_00_REQ_INAPPGOODSLIST01, R_00_SHOW_INAPPGOODSLIST01, S_00_REQ_SMSGOODSLIST01, R_00_SHOW_SMSGOODSLIST01,
             S_00_REQ_SILVERBUYPATH01>;
