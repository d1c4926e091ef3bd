// All features of the player that may give attributes. The server counts them, so a client that is compared with it
// needs them as well.
import.meta.glob(
  [
    '../../../src/features/{advancement,companions,equipment}/*/*{Con,Cps,Equips,Rune,Seal,Suit,Train,Vein,YinYang}.ts',
    '../../../src/features/tasks/*/{Plan,Prestige}.ts',
    '../../../src/features/social/marriage/FateCon.ts',
  ],
  { eager: true },
);
