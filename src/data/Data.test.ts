/*
 * Checks the lookups, derived maps and texts that `Data` produces from game tables. A test first
 * sets up small tables with `useTables`, then calls `Data` and compares the result with values
 * worked out from those rows. Many rows are incomplete on purpose, with null entries, missing
 * fields or references to rows that don't exist, to pin down the fallback values.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import { Data } from './Data';
import { stub, useMessages, useTables } from './testing';

/**
 * The placeholders are filled in by position, so the expected texts show the arguments:
 * `<#c75407>貂蝉` is a colour followed by a name.
 */
const MESSAGES = { common_source_msg: '[{$0} {$1} {$2}]', item_color_name: '<{$0}>{$1}' };

beforeEach(() => useMessages(MESSAGES));

describe('access to tables', () => {
  // Contains a repeated ID, a null row and an empty table. In PartyData, `lv` and `id` differ,
  // which shows that rows are found by `lv`.
  beforeEach(() =>
    useTables({
      ItemData: [{ id: 1001, name: 'first' }, { id: 1001, name: 'second' }, null],
      PartyData: [{ lv: 3, id: 9 }],
      SynthesisLvData: [
        { id: 1, itemId: 5 },
        { id: 2, itemId: 5 },
      ],
      RankData: [],
    }),
  );

  test('`getItem` accepts the key as number or text; if two rows have the same key, the later one is returned', () => {
    expect(Data.getItem('ItemData', 1001)).toMatchObject({ name: 'second' });
    expect(Data.getItem('ItemData', '1001')).toBe(Data.getItem('ItemData', 1001));
    expect(Data.getItem('PartyData', 3)).toEqual({ lv: 3, id: 9 });
    expect(Data.getItem('PartyData', 9)).toBe(undefined);
    // Two rows have the item ID 5. Here the first one is returned, unlike with `getItem`, where
    // the later row wins.
    expect(Data.getJewelrySynthesisLvData(5)).toEqual({ id: 1, itemId: 5 });
  });

  test('Data returns empty values if a table or a row is missing', () => {
    expect(Data.getData('HeroData')).toEqual([]);
    expect(Data.getData('SystemParamData')).toEqual({});
    expect(Data.getDict('RankData')).toBe(undefined);
    // Plain objects inherit `constructor`, so a lookup that doesn't exclude inherited members
    // would return a function instead of undefined.
    expect(Data.getItem('HeroData', 'constructor')).toBe(undefined);
    expect(Data.getOppItem('RankData', 'constructor')).toBe(undefined);
    expect(Data.getSpecialValue('HeroData_s', 1, 'name')).toBe(null);
    expect(Data.getSystemParam('INGOT_EXCHANGE_RATIO')).toBe(undefined);
    expect(Data.getBoundaryWidth(1)).toBe(0);
    expect(Data.getPetHeroId(1)).toBe(0);
  });
});

// The rows refer to each other across tables, so one set of tables covers both the reverse maps
// and the fields added to rows.
test('`init` builds the derived maps and adds missing fields to the rows', () => {
  useTables({
    AttData: [
      { id: 1, name: 'hp', cname: '生命', type: 0, maxValue: 'maxHp' },
      { id: 2, name: 'maxHp', cname: '生命上限', type: 1, depend: ['baseHp', 'gone'] },
      { id: 3, name: 'baseHp', cname: '基础生命', type: 2 },
      null,
    ],
    EquipSuitData: [
      { id: 7, unit: [100, 101] },
      { id: 3, unit: [100] },
    ],
    TaskDataNew: [
      { id: 1, acceptNpcId: 5, reportNpcId: 5 },
      { id: 2, acceptNpcId: 5, reportNpcId: 6 },
    ],
    OpenFunctionData: [
      { id: 10, relateUI: 'BagView;RoleView' },
      { id: 11 },
      { id: 12, relateUI: 'RoleView' },
    ],
    RedPointData: [{ id: 1 }, { id: 2, triggerType: 8 }],
    HeroData: [
      { id: 1, name: '貂蝉', rarity: 4, guise: 50, skillList: [9, 8] },
      { id: 2, rarity: 1 },
    ],
    HeroResData: [{ id: 50, bust: 'diaochan' }],
    SkillDataNew: [{ id: 9, levelList: [{ artNumber: 3 }, {}] }, { id: 8 }],
    SkillResData: [{ id: 3, attackDistance: '200,x,40' }],
    BuffDataNew: [{ id: 1, effect: 4 }],
    BuffResData: [{ id: 4 }],
  });
  expect(Data.getOppProp('maxHp')?.cname).toBe('生命上限');
  // `depend` is turned round: maxHp depends on baseHp, so baseHp affects maxHp. The name `gone`
  // has no row and must not cause an error.
  expect([...Data.getOppProp('baseHp')!.affects!]).toEqual(['maxHp']);
  expect(Data.getOppItem('AttMaxValue', 'maxHp')).toEqual(['hp']);
  // Suits 7 and 3 both contain 100, but only one suit is kept per unit. 101 belongs to suit 7
  // alone.
  expect(Data.getOppItem('EquipSuitData', 100)?.id).toBe(3);
  expect(Data.getOppItem('EquipSuitData', 101)?.id).toBe(7);
  // Task 1 is accepted from and reported to the same NPC, but must be listed only once.
  expect(Data.getOppItem('TaskDataNew', 5)?.map(task => task.id)).toEqual([1, 2]);
  expect(Data.getOppItem('TaskDataNew', 6)?.map(task => task.id)).toEqual([2]);
  // RoleView appears in rows 10 and 12, and the later row wins. Row 11 has no `relateUI` and adds
  // nothing.
  expect(Data.getOppData('OpenFunctionData')).toEqual({ BagView: 10, RoleView: 12 });
  expect(Object.keys(Data.getOppData('RedPointData'))).toEqual(['8']);

  expect(Data.getItem('HeroData', 1)).toMatchObject({
    heroColorName: '<#c75407>貂蝉',
    heroGrayName: '<#5d5856>貂蝉',
    aoyiSkillId: 9,
    heroResCfg: { bust: 'diaochan' },
  });
  // Without a skill list, hero 2 gets an empty one and the skill ID 0, so that readers of these
  // fields find a value.
  expect(Data.getItem('HeroData', 2)).toMatchObject({ skillList: [], aoyiSkillId: 0, heroResCfg: {} });
  expect(Data.getItem('SkillDataNew', 8)).toMatchObject({ stateLimit: [], unactType: [], actType: [0] });
  // The text `200,x,40` is split into three distances. The part that isn't a number becomes 0.
  const reach = { attackDistanceX: 200, attackDistanceY: 0, attackDistanceZ: 40 };
  expect(Data.getSkillLvItem(9, 1).skillResCfg).toMatchObject({ bullets: [], endBullets: [], ...reach });
  // Level 2 has no `artNumber`, so there is no resource row to attach and the result is an empty
  // object.
  expect(Data.getSkillLvItem(9, 2).skillResCfg).toEqual({});
  expect(Data.getItem('BuffDataNew', 1)?.buffResCfg).toEqual({ id: 4 });
});

test.each([null, 0])(
  'for a level without an entry (%s), the entry of the last level is returned',
  missing => {
    useTables({ SkillDataNew: [{ id: 1, levelList: [{ cd: 1.001 }, missing, { cd: 3000 }] }] });
    // The methods are called detached from `Data`, so they must not rely on `this`.
    for (const get of [Data.getSkillLvItem, Data.getSpecialSkillLvItem]) {
      // Level 2 has no usable entry and level 9 is beyond the list, so both get the 3000 of the
      // third entry. The 1.001 comes back unrounded.
      expect([1, 2, 3, 9].map(level => get(1, level).cd)).toEqual([1.001, 3000, 3000, 3000]);
      expect(get(2, 1)).toEqual({});
    }
  },
);

describe('descriptions of buffs and skills', () => {
  // `rest` is spread last, so it can add tables or replace the ones given here.
  const buffs = (rows: object[], rest: object = {}) =>
    useTables({
      AttData: [
        { id: 1, name: 'pa', cname: '攻击', type: 0 },
        { id: 2, name: 'hitRate', cname: '命中率', type: 0, accuracy: 0.0001 },
      ],
      BuffDataNew: rows,
      ...rest,
    });

  // Rates become percentages rounded up to one decimal: 0.1234 gives 12.4. Durations go from
  // milliseconds to seconds in the same way, so 1234 gives 1.3. The rate 0.07 must give exactly 7,
  // although 0.07 * 100 is slightly more than 7 in floating point and plain rounding up would give
  // 7.1. An added value of 1.234 becomes 1.24, while 0.05 for hitRate is shown as 5. An attribute
  // without a row gets an empty name.
  test.each([
    [
      { isTriggerBuff: true, trigger: { rate: [0.1234] } },
      { triggerRate: 12.4, triggerTotalTimes: -1, triggerCd: 0 },
    ],
    [
      { isTriggerBuff: true, trigger: { cd: 6, totalTimes: [2, 0] } },
      { triggerRate: 100, triggerTotalTimes: 2, triggerCd: 6 },
    ],
    [{ duration: [1234] }, { duration: 1.3, damageHurtRate: 0 }],
    [
      { damage: { dependAttr: 'pa', dependRate: [0.07, 0.2] } },
      { damageDependAttr: '攻击', damageDependRate: 7 },
    ],
    [
      { damage: { dependAttr: 'none', hurtRate: 1.25, addedValues: [1.234] } },
      { damageDependAttr: '', damageHurtRate: 125, damageAddedValues: 1.234 },
    ],
    [
      {
        added: [
          { attribute: 'pa', value: [1.234] },
          { attribute: 'hitRate', value: [0.05], dependAttr: 'pa', dependRate: [0.1234] },
        ],
      },
      {
        addedAttribute1: '攻击',
        addedValue1: 1.24,
        addedAttribute2: '命中率',
        addedValue2: 5,
        addedDependAttr2: '攻击',
        addedDependRate2: 12.4,
      },
    ],
  ])('`getBuffLvInfo` returns the values of the buff %j', (row, values) => {
    buffs([{ id: 1, ...row }]);
    expect(Data.getBuffLvInfo(1, 1)).toMatchObject(values);
  });

  test('`getBuffDesc` and `getBuffProperty` multiply the values of a buff by the grade', () => {
    buffs([
      {
        id: 0,
        desc: '{$grade}:{$addedValue1},{$addedDependRate1}',
        added: [{ value: [10], dependRate: [0.1] }],
      },
    ]);
    // Both the value 10 and the rate of 10% are multiplied by the grade 3. Without a grade, as in
    // the next check, its placeholder stays in the text. The buff ID 0 must count as a real ID.
    expect(Data.getBuffDesc(0, 1, 3)).toBe('3:30,30');
    expect(Data.getBuffDesc(0)).toBe('{$grade}:10,10');
    expect(Data.getBuffProperty(0, 'addedValue1', 1, 2)).toBe(20);
    expect([Data.getBuffDesc(''), Data.getBuffDesc(7), Data.getBuffProperty(7, 'duration')]).toEqual([
      '',
      '',
      0,
    ]);
  });

  test('`getSkillDesc` adds up the values of all buffs of a skill', () => {
    const half = { damage: { dependAttr: 'pa', dependRate: [0.1, 0.5] }, duration: [2000] };
    buffs(
      [
        { id: 1, ...half },
        { id: 2, damage: { dependRate: [0.1] } },
      ],
      {
        SkillDataNew: [
          {
            id: 5,
            levelList: [
              {
                artNumber: 1,
                cd: 1250,
                desc: '{$cd}s {$moveRateX} {$damageDependAttr}{$damageDependRate}% {$duration}s',
              },
            ],
          },
        ],
        SkillResData: [{ id: 1, bullets: [{ bId: 8 }, {}, { bId: 9 }] }],
        BulletDataNew: [
          { id: 8, bullets: [{ buffId: 1 }, {}] },
          // The bullet hits each target only once, so only its first buff counts.
          { id: 9, bullets: [{ buffId: 2 }, { buffId: 2 }], sameTargetHitCount: 1 },
        ],
      },
    );
    // Buff 1 of bullet 8 adds 10% and buff 2 of bullet 9 another 10%, which makes 20%. Entries
    // without a `bId` or `buffId` are skipped. The cooldown of 1250 ms is rounded up to 1.3 s.
    expect(Data.getSkillDesc(5)).toBe('1.3s 1 攻击20% 2s');
    // At level 2, buff 1 gives 50%. Buff 2 has only one rate, so its 10% still applies and the sum
    // is 60%. The skill also has only one level entry, which supplies the text.
    expect(Data.getSkillDesc(5, 2)).toBe('1.3s 1 攻击60% 2s');
    expect(Data.getSkillDesc(5, 0)).toBe(Data.getSkillDesc(5));
    expect(Data.getSkillDesc(6)).toBe('');
    const untouched = { damageDependRate: 10 };
    // A buff without a row leaves the values passed in as they were, so it doesn't disturb a sum.
    expect(Data.getBuffLvInfo(99, 1, untouched)).toEqual({ damageDependRate: 10 });
  });

  test('a description does not repeat buffs that trigger each other', () => {
    const ring = (id: number, buffId: number) => ({
      id,
      desc: `${id}({$triggerBuffId})`,
      isTriggerBuff: true,
      trigger: { buffId },
    });
    buffs([ring(1, 2), ring(2, 1)]);
    // Buff 1 includes the text of buff 2, whose reference back to buff 1 becomes empty.
    expect(Data.getBuffDesc(1)).toBe('1(2())');
    // Starting from the other buff gives its full text again, so what was visited in one call must
    // not carry over to the next.
    expect(Data.getBuffDesc(2)).toBe('2(1())');
  });
});

test('`getSourceLinkMsg` omits places that belong to hidden game features', () => {
  useTables({
    ItemData: [{ id: 1, gainSource: [1, 2, 3, 4] }, { id: 2 }],
    ResSourceData: [
      { id: 1, name: '商城', linkType: 1, linkParam: 'ShopView' },
      { id: 2, name: '副本', functionId: 66 },
      { id: 3, name: '活动', functionId: 67 },
    ],
  });
  stub('com.NewFunction', { isSourceShow: (id: number) => id !== 66 });
  stub('com.LinkUtils', { makeLink: (type: number, param: string) => `${type}:${param}` });
  // Source 2 is hidden by the stub and source 4 has no row. Source 3 has no link type, so only its
  // name appears, while source 1 is filled into the message with link, colour and name.
  expect(Data.getSourceLinkMsg(1)).toBe('[1:ShopView #0C690E 商城] 活动');
  expect(Data.getSourceIdList(1)).toEqual([1, 3]);
  expect([Data.getSourceLinkMsg(2), Data.getSourceLinkMsg(3)]).toEqual(['', '']);
});

// The first number selects the formula and the rest are its arguments. An unknown ID gives null,
// but formula 1002 gives undefined for the argument 6, and `toBe` tells the two apart.
test.each([
  [[301, 0], 0],
  [[301, 3], 5],
  [[302, 4], 1],
  [[302, 5], 2],
  [[1001, 7, 2], 181_007],
  [[1002, 5], 200],
  [[1002, 6], undefined],
  [[1013, 4], 171_304],
  [[1121, 3], 2],
  [[1151, 11], 6],
  [[1152, 23], 95],
  [[1153], 24],
  [[9999], null],
])('the formula with the ID and arguments %j returns %j', ([id, ...values], result) => {
  useTables({});
  expect(Data.exprts(id, ...values)).toBe(result);
});

test('an item without its own position gets the position for its kind of figure', () => {
  const places = {
    700: { top: 7 },
    hero: { top: 1 },
    pet: { top: 2 },
    title: { top: 3 },
    exterior: { top: 4 },
  };
  // All three parameters share the same positions, so differences between the results below come
  // from the methods alone.
  useTables({
    SystemParamData: {
      ACTIVATE_ITEM_EFFECT_POS: places,
      RECHARGE_PRE_ITEM_EFFECT_POS: places,
      SEEK_ALTAR_SPECIAL_EFFECT_POS: places,
    },
  });
  const subTypes = [31, 34, 35, 8, 54, 1];
  expect(subTypes.map(type => Data.getActivateItemEffectPos(type, 1).top)).toEqual([
    1,
    2,
    undefined,
    3,
    4,
    1,
  ]);
  // Unlike the method above, this one gives the subtype 54 the position of `hero`.
  expect(subTypes.map(type => Data.getRechargePreItemEffectPos(type).top)).toEqual([
    1,
    2,
    undefined,
    3,
    1,
    1,
  ]);
  // Here the subtype is the second argument, and 8 also gets the position of `hero`. Subtype 35
  // has no position in any of the three methods.
  expect(subTypes.map(type => Data.getSeekAltarSpecialPos(1, type))).toEqual([
    places.hero,
    places.pet,
    {},
    places.hero,
    places.hero,
    places.hero,
  ]);
  // Subtype 34 alone would give the position of `pet`, but the item's own entry takes precedence.
  expect(Data.getActivateItemEffectPos(34, 700)).toBe(places[700]);
});

test('`cloneEffectCfg` gives each copy a new number, unless the effect already has one', () => {
  const first = Data.cloneEffectCfg({ res: 'fire' });
  expect(Data.cloneEffectCfg(first).uid).toBe(first.uid);
  // The difference is 2, not 1, because the copy that kept its number still used one up. Comparing
  // with `first` keeps the test independent of copies made earlier.
  expect(Data.cloneEffectCfg({}).uid).toBe(first.uid + 2);
});
