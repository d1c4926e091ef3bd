import type { Road } from '../Road';

export const play: Road = async player => {
  const entries = `classes.find('DungeonCon').in.materialList[0].getRemainTimes()`;
  await player.tapNamed('ZCAN');
  await player.tapNamed('ZC-RCAN');
  await player.tap('DungeonView', 'page.list.rendererAt(0).challageBtn');
  await player.sees('BattleResultView');
  await player.home();
  await player.until('one entry less', `${entries} === 9`);
};
