/*
 * Describes the couple's dungeon: its room, map, monsters, daily reward and texts. Its red points
 * hang below the marriage icon through `reds`.
 */
import { coins, gold, item } from '../drops';
import { mapOf } from '../stages';
import { messages, redPoints, table } from '../table';
import { reds } from './marriage';

const SCENE_TYPE = 110;

/**
 * `quitUi` leads back to the page of the marriage window that is titled after this dungeon.
 */
export const room = table('RoomData', [
  {
    id: SCENE_TYPE,
    roomName: 'MarryDungeonRoom',
    isShowBattleName: true,
    canEnterRoom: [SCENE_TYPE],
    quitUi: 'FateView:2',
  },
]);

/** Map and monsters of the dungeon. */
export const masks = { map: mapOf('bamboo'), kinds: [2001, 2004, 2006], boss: 3001 };

/**
 * The drop ID must be that of the group in `prizes`. The introduction below also mentions three
 * rewarded wins.
 */
export const parameters = table('SystemParamData', { MARRY_DUNGEON_NUM: 3, MARRY_DUNGEON_DROP_ID: 7161 });
export const prizes = table('DropGroupData', [
  {
    id: 7161,
    data: [item(331, 5), item(102, 3), coins(13, 30), gold(20_000)],
  },
]);

export const points = redPoints([
  { code: reds.dungeon, under: reds.entry },
  { code: 12_311, under: reds.dungeon },
]);

/**
 * `fate_monkey_data` is a list separated by commas, with one name for each of the six monkeys in
 * the introduction.
 */
export const texts = messages('同心劫', {
  fate_monkey_data: '忘忧,解语,听风,问月,寻梅,踏雪',
  // Both players see this text.
  fate_monkey_prompt: '所指灵猴：{$0}',
  fate_send_invite_success: '邀请已送出',
  fate_invite_join_dungeon: '你的伴侣邀你同赴同心劫，是否前往？',
  msg_team_no: '你还没有队伍',
  battle_not_leader: '只有队长可以开始挑战',
  marry_dungeon_no_hint: '伴侣尚未指出真身，请稍候',
  common_introduction_FateStageStackViewSkin:
    '六只灵猴，只有一只是真身。队员看得见真身，却只能指点；队长凭默契选定，随即开战。<br/>选中真身，妖物势弱，收获加倍。<br/>每日前三次得胜有奖励。',
});
