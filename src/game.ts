// Loads all files, because each of them registers its classes by name.
import.meta.glob(
  ['./{data,ui,player,scene,combat,hud,features}/**/*.ts', '!./**/{*.test,testing,skins}.ts'],
  { eager: true },
);
