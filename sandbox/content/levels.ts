import { messages, table } from './table';

const HIGHEST = 100;
/** First level at which players must tap a button to reach the next one. */
const FIRST_BY_HAND = 10;
/**
 * Level from which the required experience grows faster. This slows new players down, so that they still unlock
 * something on each day of the first week.
 */
const STEEP = 50;

export const levels = table(
  'LeaderLevelData',
  Array.from({ length: HIGHEST }, (_, index) => {
    const level = index + 1;
    return {
      id: level,
      prop: [
        { property: 'baseHp', num: 800 + 200 * level },
        { property: 'basePa', num: 60 + 12 * level },
        { property: 'basePd', num: 30 + 6 * level },
      ],
      autoLvUp: level < FIRST_BY_HAND,
      exp: Math.round(80 * level ** 1.8 * (1 + Math.max(0, level - STEEP) / 12)),
      la: Math.round(600 + 280 * level ** 1.2),
      mdbe: Math.round(40 * level ** 1.3),
      mte: Math.round(60 * level ** 1.3),
    };
  }),
);

export const texts = messages('玩家', {
  common_off_line: '离线',
  common_on_line: '在线',
  follow_off_line: '离线',
  follow_on_line: '在线',
  hero_exp: '经验不足',
  rebirth_already_max_level: '已达到当前转数的等级上限',
});
