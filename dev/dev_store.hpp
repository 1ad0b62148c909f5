#pragma once

// Gives the client the stand-in store, with a message box in place of its payment sheet. Scripts say
//
//   run store well | down | declines | later      how it behaves
//   run store pay gold_01                         the player has paid, without a tap in the client
//   run store open 1                              fails unless so many purchases wait for their confirmation
//   run store restart                             client and store forget all that they don't keep on the device
void open_phone_store();
void close_phone_store();
