import { label } from '#platform/kit/parts';
import { type BoxSpec, column, part, row, space } from '#platform/kit/skin';

/**
 * Skin parts of a row that shows another player, for example in a list of friends. `fellowRow` arranges them.
 */
export const fellow = {
  headIcon: part('PlayerHeadIcon'),
  nameTxt: label('strong'),
  vipItem: part('VipItem'),
  onlineTxt: label('quiet'),
  levelTitle: label('quiet', '等级'),
  levelTxt: label('text', '', { fontSize: 20 }),
  abilityTitle: label('quiet', '战力'),
  abilityTxt: label('text', '', { fontSize: 20 }),
} as const;

export const fellowRow = (...buttons: readonly string[]): BoxSpec =>
  row(
    { frame: 'row', pad: [0, 14], gap: 14 },
    'headIcon',
    column(
      { gap: 8, align: 'start' },
      row({ gap: 10 }, 'nameTxt', 'vipItem', 'onlineTxt'),
      row({ gap: 8 }, 'levelTitle', 'levelTxt', space(8), 'abilityTitle', 'abilityTxt'),
    ),
    space(),
    ...buttons,
  );
