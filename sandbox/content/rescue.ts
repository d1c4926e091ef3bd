import { type StoryStep, WAIT_STEP, Wait } from '#hud/plot/tables';
import { levelOfPeris } from './companions/peris';
import { mapOf } from './stages';
import { begin, holdFight } from './stories';
import { messages, table } from './table';

// Story with a fight. Players see it when they unlock peris.

/** Maximum player level for the story. Players above this level already have peris. */
const HAS_PERIS = 60;
const GUIDE = 31;
const PERI = 42;
const RESUME: StoryStep = { type: '404', p_type: 1 };

/** ID of the room in which the fight takes place. The fight has the same ID. */
const RESCUE = 902;
/** ID of the story that leads to the fight. */
const CALL = 20_990;

export const rooms = table('RoomData', [{ id: 2, roomName: 'PlotRoom', isShowBattleName: true }]);
export const guidance = table('StoryGuidanceData', [{ id: RESCUE }]);

/** Texts on the map button during the fight. */
export const place = table('SystemParamData', {
  STAGE_MAP_NAME: { chapterName: '奇遇', stageName: '落花琴声' },
});

const when = (event: string): StoryStep => ({ type: WAIT_STEP, p_type: Wait.EVENT, p_value: event });
const say = (actor: number, text: string): StoryStep => ({
  type: '401',
  actor,
  text,
  p_side: actor ? 0 : 1,
  p_duration: 6000,
});

export const story = table('StoryData', [
  {
    id: CALL,
    once: 1,
    levelMin: levelOfPeris(),
    levelMax: HAS_PERIS,
    steps: [
      begin,
      ...holdFight,
      say(GUIDE, '少侠，林中传来琴声，\n弦音却乱得很……'),
      say(0, '有人遇险。走！'),
      // Hides the arrow that tells players to walk on, because the monsters come to the player.
      {
        type: '406',
        p_event: `QQJRJQFJ:${RESCUE}`,
        p_updateUI: { HomeGoAheadEffect: { visible: false, onFinish: 1 } },
      },
    ],
  },
  {
    id: 21_000,
    levelMin: 1,
    mapTrig: 1,
    sceneMap: [mapOf('cherry')],
    battleTrig: RESCUE,
    steps: [
      when('BOSSRCH'),
      say(PERI, '当心，这山鬼王夺了我的琴！'),
      RESUME,
      when('ZDJSH'),
      say(PERI, '多谢少侠！我的姐妹霓裳，\n愿随少侠同行。'),
      { type: '406', p_event: 'TCZD' },
    ],
  },
]);

export const texts = messages('奇遇', { story_lost: '此战未胜，琴声仍在远处回响' });
