/*
 * Turns one list of eight team fights into the stage table and its rewards, and adds the room,
 * opening, limits and texts around them. A stage's position in `guildStages` determines its ID,
 * the guild level it needs, its drop groups and the size of its rewards. Inserting a stage in the
 * middle therefore shifts everything after it, so new ones belong at the end.
 */
import { gold, item, jade } from '../drops';
import { powerAt } from '../dungeons/hall';
import type { TeamFight } from '../stages';
import { functions, messages, redPoints, table } from '../table';
import { ofMembers, reds } from './hall';

const FUNCTION = 72_022;
const SCENE_TYPE = 108;
/**
 * The first two are bases to which the index is added, from 0 to 7. `HELP` is the complete ID of a
 * single group.
 */
const [FIRST, USUAL, HELP] = [7_202_100, 7_202_200, 7_202_300];

interface Stage extends TeamFight {
  readonly name: string;
  readonly res: string;
}

/**
 * Settings of the stages' fights, which only the server reads. `help`: ID of the drop group for players who help
 * others.
 */
export const guildStages: { readonly list: readonly Stage[]; readonly help: number } = {
  list: [
    { name: '狼烟谷', level: 24, res: 'wolf_1', boss: 2101, kinds: [2001, 2006], map: 'autumn' },
    { name: '石魔岭', level: 32, res: 'golem_1', boss: 2102, kinds: [2002, 2009], map: 'desert' },
    { name: '蝠影洞', level: 40, res: 'bat_1', boss: 2103, kinds: [2003, 2010], map: 'storm' },
    { name: '碧磷泽', level: 48, res: 'snake_1', boss: 2104, kinds: [2004, 2005], map: 'bamboo' },
    { name: '狐火原', level: 56, res: 'fox_1', boss: 2107, kinds: [2008, 2007], map: 'lava' },
    { name: '鬼王殿', level: 64, res: 'boss_king_1', boss: 3001, kinds: [2005, 2002], map: 'snow' },
    { name: '沧龙渊', level: 74, res: 'boss_dragon_1', boss: 3002, kinds: [2004, 2003], map: 'lake' },
    { name: '焚凰台', level: 84, res: 'boss_phoenix_1', boss: 3003, kinds: [2008, 2010], map: 'sunset' },
  ],
  help: HELP,
};

export const room = table('RoomData', [
  {
    id: SCENE_TYPE,
    roomName: 'PartyDungeonRoom',
    isShowBattleName: true,
    canEnterRoom: [SCENE_TYPE],
    quitUi: 'GuildView:2',
  },
]);

export const opening = functions([
  {
    id: FUNCTION,
    name: '帮会秘境',
    picture: 'cave-entrance',
    level: 36,
    description: '与帮中兄弟三人成队，同探秘境。',
  },
]);

/**
 * `levelLimit` is the guild's level and differs from `level`, which sets the strength of the fight
 * and here only feeds `exp`. The eighth stage needs guild level 8, which is below the highest
 * level of 10.
 */
export const stages = table(
  'PartyDungeonData',
  guildStages.list.map(({ name, level, res }, index) => ({
    id: index + 1,
    name,
    levelLimit: index + 1,
    firstDropId: FIRST + index,
    dropId: USUAL + index,
    bossPic: res,
    exp: Math.round(powerAt(level) / 4),
  })),
);

/**
 * The conditions keep amounts above zero: item 322 starts with one at the third stage, and item
 * 323 with one at the sixth. That sixth stage usually gives seven of 321, four of 322, one of 323,
 * eight of 102, six of 105 and 48000 gold.
 */
export const drops = table('DropGroupData', [
  ...guildStages.list.flatMap((_, index) => [
    { id: FIRST + index, data: [item(322, 1 + index), jade(30 * (index + 1))] },
    {
      id: USUAL + index,
      data: [
        item(321, 2 + index),
        ...(index > 1 ? [item(322, index - 1)] : []),
        ...(index > 4 ? [item(323, index - 4)] : []),
        item(102, 3 + index),
        item(105, 1 + index),
        gold(8000 * (index + 1)),
      ],
    },
  ]),
  { id: HELP, data: [item(321, 2), gold(5000)] },
]);

export const parameters = table('SystemParamData', { PARTY_DUNGEON_NUM: 2, PARTY_DUNGEON_HELP_NUM: 3 });

/**
 * Hangs directly below the entry, beside the tabs, because `reds` has no code for this tab.
 */
export const points = redPoints([{ code: 20_509, under: reds.entry, funcIdList: [FUNCTION], ...ofMembers }]);

/**
 * The first text warns that, once the day's rewards and helps are used up, only a first clear
 * still pays. In the second, `{$0}` is the guild level from `levelLimit`.
 */
export const texts = messages('帮会秘境', {
  party_challenge_msg: '今日收益与协助次数均已用尽，独自挑战仅首次通关有奖励，仍要继续吗？',
  party_dungeon_unlock_lv: '帮会{$0}级开启',
  party_dungeon_locked: '帮会等级不足，尚不能进入此秘境',
});
