// Loads all components that increase attributes, so that the client calculates the same power as the server.
import.meta.glob(
  [
    '../../../src/features/{advancement,companions,equipment}/*/*{Con,Cps,Equips,Rune,Seal,Suit,Train,Vein,YinYang}.ts',
    '../../../src/features/tasks/*/{Plan,Prestige}.ts',
    '../../../src/player/{equipment,suits}/*{Con,Equips}.ts',
    '../../../src/features/social/marriage/FateCon.ts',
  ],
  { eager: true },
);
