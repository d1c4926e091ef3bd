// Loading a class registers it, and others reach it by that name: so all are loaded here.
import.meta.glob(
  ['./{data,ui,player,scene,combat,hud,features}/**/*.ts', '!./**/{*.test,testing,skins}.ts'],
  { eager: true },
);
