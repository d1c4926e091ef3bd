// Loads all components that give attributes, so that client and server compute the same power.
import.meta.glob(
  [
    '../../../src/features/{advancement,companions,equipment}/*/*{Con,Cps,Equips,Rune,Seal,Suit,Train,Vein,YinYang}.ts',
    '../../../src/features/tasks/*/{Plan,Prestige}.ts',
    '../../../src/features/social/marriage/FateCon.ts',
  ],
  { eager: true },
);
