// Tables of a different game. They have no IDs, names or pictures in common with the sample tables, and contain only
// the rows that a first fight needs.

export const HERO = 7001;
export const WOLF = 8801;
/**
 * Also the ID of the ground picture: `MapData` refers to it in `item`, and `SceneElementData`
 * contains it.
 */
export const MAP = 640;
/**
 * Its row in `CopyData` belongs to section 9, which must exist in `MainChapterData`.
 */
export const ROUND = 55_001;

/**
 * These IDs link the steps of an attack. A fighter's skill list names SWORD, whose `SkillResData`
 * row names the bullet SWORD_CUT. The bullet in turn names the buff WOUND, which holds the damage,
 * and the effect GLEAM.
 */
const [SWORD, SWORD_CUT, WOUND, GLEAM] = [910_001, 910_101, 910_201, 910_301];

/** Attributes by ID. The IDs are fixed, because the client's formulas use them. */
const ATTRIBUTES = {
  1: 'level',
  2: 'hp',
  3: 'ability',
  4: 'baseHp',
  5: 'maxHp',
  7: 'basePa',
  8: 'pa',
  10: 'basePd',
  11: 'pd',
};
/**
 * Attributes that are derived from others, by name. `ability` depends on `maxHp`, `pa` and `pd`,
 * which in turn depend on the base values. An entry here also gives the attribute type 1 in
 * `AttData`.
 */
const DEPEND: Record<number, string[]> = {
  3: ['maxHp', 'pa', 'pd'],
  5: ['baseHp'],
  8: ['basePa'],
  11: ['basePd'],
};

const MESSAGES = {
  common_progress_4: '{$0} of {$1}',
  follow_on_line: '{color:#0c690e}here{/color}',
  hero_level_lv_txt: '{color:#c04020}L{$0}{/color}',
};

/**
 * The IDs of looks and AI are derived: 7001 refers to 7051 and 7061. `looks` and `CombatAI` use
 * the same offsets, so change them together. `more` comes last and replaces defaults, as with the
 * wolf's speed of 4 instead of 9.
 */
const fighter = (id: number, name: string, more: object) => ({
  id,
  name,
  rarity: 2,
  guise: id + 50,
  ai: id + 60,
  skillList: [SWORD, SWORD],
  moveSpeedX: 9,
  moveSpeedY: 5,
  canMove: true,
  ...more,
});

/**
 * Takes the fighter's ID, not that of the row, and uses one picture for all three views.
 */
const looks = (id: number, res: string) => ({
  id: id + 50,
  ...{ res, header: res, bust: res, pivot: 1, width: 80, height: 140 },
});

/**
 * Rows refer to each other by ID, so a changed ID must be changed in each table that uses it. In
 * `AttData`, derived attributes get type 1, `level` and `hp` type 0, and the base values 4, 7 and
 * 10 type 2. `LeaderLevelData` has as many rows as `maxLevel` allows. Its values grow with the
 * level: level 1 has 30 `exp` and 5400 `baseHp`, level 2 has 60 and 5800.
 */
export const tables = {
  AttData: Object.entries(ATTRIBUTES).map(([id, name]) => ({
    id: Number(id),
    name,
    cname: name,
    accuracy: 1,
    ...(DEPEND[Number(id)]
      ? { type: 1, depend: DEPEND[Number(id)] }
      : Number(id) < 3
        ? { type: 0, ...(name === 'hp' ? { maxValue: 'maxHp' } : { defaultValue: 1 }) }
        : { type: 2, combineType: 'add' }),
  })),
  MsgData: Object.entries(MESSAGES).map(([msgId, msg], place) => ({
    id: 40_000 + place,
    msgId,
    msg,
    assort: '',
  })),
  LeaderLevelData: [1, 2, 3, 4].map(id => ({
    id,
    exp: 30 * id,
    prop: [
      { property: 'baseHp', num: 5000 + 400 * id },
      { property: 'basePa', num: 900 + 90 * id },
      { property: 'basePd', num: 20 },
    ],
  })),
  Reincarnate: [{ id: 0, maxLevel: 4 }],
  AvatarData: [1, 2].map(id => ({ id, heroId: HERO, heroName: 'Ranger', quality: 3, res: 'ranger' })),
  HeroData: [fighter(HERO, 'Ranger', {}), fighter(WOLF, 'Grey wolf', { moveSpeedX: 4 })],
  HeroResData: [looks(HERO, 'ranger'), looks(WOLF, 'greywolf')],
  CombatAI: [HERO, WOLF].map(id => ({ id: id + 60, skillList: [{ id, skillId: SWORD, rate: 1 }] })),
  SkillDataNew: [
    {
      id: SWORD,
      name: 'Cut',
      actType: [0],
      levelList: [{ desc: 'A cut', artNumber: SWORD, cd: 0, beginCd: 0 }],
    },
  ],
  SkillResData: [
    {
      id: SWORD,
      attackAction: 'C_attack1',
      attackDistance: '180,80,0',
      bullets: [{ bId: SWORD_CUT, x: 60 }],
    },
  ],
  BulletDataNew: [
    {
      id: SWORD_CUT,
      artNumber: GLEAM,
      hit: { type: 1 },
      bullets: [
        { buffId: WOUND, offsetX: -120, offsetY: -200, width: 260, height: 260, rangeY: 100, defenceId: 31 },
      ],
    },
  ],
  BuffDataNew: [
    {
      id: WOUND,
      name: 'Wound',
      buffType: 4,
      duration: [100],
      instantEffect: true,
      damage: { effectType: 1, dependAttr: 'pa', dependRate: [1] },
    },
  ],
  EffectResData: [{ id: GLEAM, res: 'gleam', frontAction: 'front' }],
  DefenceActionData: [{ id: 31, defenceAction: 'D_behit1' }],
  ConstantData: [{ lv: 1, const: 2000 }],
  OpenFunctionData: [{ id: 10_010, name: 'Level' }],
  RoomData: [{ id: 1, roomName: 'MainRoom' }],
  MapData: [
    {
      id: MAP,
      sceneMap: 'plain',
      mapWide: 1024,
      mapHeight: 1340,
      roadTop: 1100,
      roadFloor: 1300,
      ground: { l3: { speed: 1, item: [MAP] } },
    },
  ],
  SceneElementData: [{ id: MAP, guise: 'plain_ground', x: 0, y: 0, width: 1024, height: 1340 }],
  MainChapterData: [{ id: 9, section: 'I Plain', levelLimit: 1 }],
  CopyData: [{ id: ROUND, serialNumber: 1, sectionId: 9 }],
};
