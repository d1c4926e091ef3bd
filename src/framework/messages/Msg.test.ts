/*
 * Follows a message from its lookup by number or key, through its values and markup tags, to the
 * text, links and colours that are displayed. The classes that messages and tags read from are
 * registered with fixed data before the first test. The tests share one message index and one set
 * of tags, so their order matters: the second test switches the tables on, and later ones read
 * messages that only the tables contain.
 */
import { beforeAll, expect, test } from 'vitest';
import { ColorUtils } from '#data/ColorUtils';
import { classes } from '#platform/core/classes';
import { parseMarkup } from '#platform/core/markup';
import { Utils } from '#platform/core/Utils';
import { builtInMessages } from './builtInMessages';
import { Msg } from './Msg';
import { PHE } from './PHE';
import { playerText } from './playerText';

/**
 * `Msg` adds the messages of the tables only when this is 2, so the tests start with the built-in
 * ones alone.
 */
const login = { preLoadStatu: 1 };
/**
 * The first row repeats a built-in key under a new number, so it replaces the text found by key,
 * while number 500 keeps the built-in text. The row `silent` has no text and reads as an empty
 * one, not as its key.
 */
const tables = {
  MsgData: [
    { id: 9001, msgId: 'sys_disconnection', msg: '断线' },
    { id: 9002, msgId: 'only_here', msg: '{0}和{0}，{$0}' },
    { id: 9003, msgId: 'by_name', msg: '{color:$tint}{who}{/color}说：{$what}' },
    { id: 9004, msgId: 'skill_type_str_arr', msg: '普通,主动' },
    { id: 9005, msgId: 'common_me_name', msg: '我' },
    { id: 9006, msgId: 'common_you_name', msg: '你' },
    { id: 9007, msgId: 'common_blue', msg: '蓝色' },
    { id: 9008, msgId: 'said', msg: '{0}：{1}' },
    { id: 9009, msgId: 'silent' },
  ],
};
/**
 * The angle brackets in the name must reach the displayed text as characters, not as markup.
 */
const items: Record<number, object> = { 5: { name: '神木<剑>', quality: 4 } };
const pets: Record<string, object> = { 3: { name: '赤焰灵狐', activationItem: 5 } };

beforeAll(() => {
  classes.register('login.Login', Object.assign(class {}, login));
  classes.register('login.Config', Object.assign(class {}, { datas: tables }));
  classes.register(
    'com.Item',
    Object.assign(class {}, { getItemObject: (_: number, id: number) => items[id] }),
  );
  classes.register(
    'com.PetCon',
    Object.assign(class {}, { in: { petSysInfo: { getPetInfoById: (id: string) => pets[id] } } }),
  );
  classes.register('com.Player', Object.assign(class {}, { in: { name: '落霞' } }));
  Msg.initPHE();
});

test('built-in messages have unique numbers and keys', () => {
  // `Msg` stores messages in one map by number and one by key, where a repeated entry would
  // silently replace the earlier one.
  for (const column of [0, 1] as const)
    expect(new Set(builtInMessages.map(message => message[column])).size).toBe(builtInMessages.length);
});

test('`getContent` returns messages of the tables when all tables have been built', () => {
  const read = () => ['sys_disconnection', 500, 'only_here'].map(key => Msg.getContent(key));
  expect(read()).toEqual(['断开连接', '断开连接', 'only_here']);
  // `Object.assign` copied the fields of `login`, so the change has to be made on the registered
  // class. It stays in effect for the tests below.
  (classes.find('login.Login') as unknown as typeof login).preLoadStatu = 2;
  expect(read()).toEqual(['断线', '断开连接', '{0}和{0}，{$0}']);
});

// The calls are wrapped in functions because this list is built before `beforeAll` runs and before
// the tables are switched on. `getPHE` fills `{0}` once per value, so the second one stays,
// whereas `getParam` fills both. The value `{q:1}` stays as written because `PHE.format` doesn't
// format a value that it puts in for `{$what}`. Without a message, the key itself is split at
// commas, so index 0 gives the whole key and index 1 an empty text.
test.each<[read: () => string, expected: string]>([
  [() => Msg.getPHE(2), '帐号已在其他地方登录'],
  [() => Msg.getPHE('2'), '帐号已在其他地方登录'],
  [() => Msg.getPHE(4711), '4711'],
  [() => Msg.getPHE('silent'), ''],
  [() => Msg.getPHE('sys_ui_not_register', 'BagView'), 'BagView 未注册'],
  [() => Msg.getPHE('sys_server_list_name', 1, 50), '1-50服'],
  [() => Msg.getPHE('sys_server_status_2'), '<font color="#f3a620">【火爆】</font>'],
  [() => Msg.getPHE('only_here', '你'), '你和{0}，你'],
  [() => Msg.getParam('only_here', ['你']), '你和你，你'],
  [
    () => Msg.getParam('by_name', { tint: '#1', who: '甲', what: '{q:1}' }),
    '<font color="#1">甲</font>说：{q:1}',
  ],
  [() => Msg.getSkillTypeMsg(1) + Msg.getSkillTypeMsg(9), '主动'],
  [() => Msg.getBuffTypeMsg(0) + Msg.getBuffTypeMsg(1), 'buff_type_str_arr'],
])('returns the formatted text of a message: %s', (read, expected) => {
  expect(read()).toBe(expected);
});

/** Returns the displayed text of a markup, its link targets and its colours. */
const shown = (markup: string) => {
  const runs = parseMarkup(markup);
  // Runs without a link or colour add nothing, and repeated values count once, so a link that
  // spans several runs is listed once.
  return {
    text: runs.map(run => run.text).join(''),
    links: [...new Set(runs.flatMap(({ style }) => style?.link ?? []))],
    colors: [...new Set(runs.flatMap(({ style }) => style?.textColor ?? []))],
  };
};
const quality = (n: number) => ColorUtils.getColor(n);

// A value for `$0` is taken whole: `孤鹜;;;;3` arrives as one argument despite its semicolons, while
// the argument list in `{user:孤鹜;0;0;0;3}` is split at them. `落霞` is the name of the registered
// player, so `{me}` and `{you}` show a pronoun for it and the plain name for others.
test.each<[text: string, args: unknown[], text: string, link?: string, color?: number]>([
  ['{q:2}A{/q}', [], 'A', undefined, quality(2)],
  ['{q:99}A{/q}', [], 'A', undefined, quality(6)],
  ['{quality:2}', [], '蓝色', undefined, quality(2)],
  ['{linkText:HOME}A{/linkText}', [], 'A', 'HOME', 0xffcc00],
  ['{joinTeam:$0}加入{/joinTeam}', ['7,1001'], '加入', 'JOIN_TEAM_DUNGEON:7,1001', 0xffcc00],
  ['{PartyDungeonJoinTeam:8;#ff}A{/partydungeonjointeam}', [], 'A', 'PARTY_DUNGEON_JOIN_TEAM:8', 0xff],
  ['{item:$0;$1}', [5, 5], '【神木<剑>】*5', 'ITEM_BASE_TIP:5:', quality(4)],
  ['{item:5;1;$0}', ['{a:"1"}'], '【神木<剑>】', 'ITEM_BASE_TIP:5:%7Ba:%221%22%7D', quality(4)],
  ['{item:6;3}', [], '【??】*3', 'ITEM_BASE_TIP:6:', quality(1)],
  ['{pet:3}', [], '赤焰灵狐', 'ITEM_BASE_TIP:5', quality(4)],
  ['{soldier:3}', [], '??', 'ITEM_BASE_TIP:0', quality(1)],
  ['{user:$0}', [Msg.mergeUserName('孤鹜', { vipLevel: 3 })], '[$3$孤鹜]', 'USER_INFO:孤鹜'],
  ['{user:孤鹜;0;0;0;3}', [], '[$3$孤鹜]', 'USER_INFO:孤鹜'],
  ['{me:$0}', ['落霞'], '[我]', 'USER_INFO:我'],
  ['{me:$0}', ['孤鹜;;;;2'], '[$2$孤鹜]', 'USER_INFO:孤鹜'],
  ['{you:$0}', ['落霞;;;;2'], '你'],
  ['{you:$0}', ['孤鹜'], '[孤鹜]', 'USER_INFO:孤鹜'],
  ['{emot:02}好', [], '好'],
])('the markup %s with the values %j is displayed as %s', (markup, args, text, link, color) => {
  // A column that is left out means that no link or colour may appear, not that it goes unchecked.
  expect(shown(PHE.format(markup, args))).toEqual({
    text,
    links: link === undefined ? [] : [link],
    colors: color === undefined ? [] : [color],
  });
});

test('`mergeUserName` keeps each VIP value at its position', () => {
  // Setting index 4 leaves gaps in the list, which `join` turns into empty texts. With the
  // platform values 1 and 2, only the missing year flag leaves a gap.
  expect([
    Msg.mergeUserName('甲'),
    Msg.mergeUserName('甲', {}),
    Msg.mergeUserName('甲', { vipLevel: 5 }),
    Msg.mergeUserName('甲', { platformVipType: 1, platformVipLevel: 2, vipLevel: 5 }),
  ]).toEqual(['甲', '甲', '甲;;;;5', '甲;1;2;;5']);
});

/**
 * Covers the syntaxes that a text passes through: tags and references in braces, their escaped
 * forms, HTML, entities, quotes that end an attribute, name separators and VIP tokens.
 * `%%[link:X%%]` is escaped twice: one `unescape` gives `%[link:X%]`, and a second one gives
 * `{link:X}`.
 */
const HOSTILE = [
  '{shouTuAgree:1}领取{/shouTuAgree}',
  '%[linkText:OPEN_PANEL:1%]礼包%[/linkText%]',
  '%%[link:X%%]',
  '<a href="event:OPEN_PANEL:1">礼包</a>',
  '&lt;a href="event:X"&gt;A',
  '"><a href="event:X',
  "'><a href='event:X'>",
  '{0}{1}{$0}{$$0}',
  '名:X:1;;;;15',
  '$15$',
  '<script>alert(1)</script>',
  'javascript:alert(1)',
  'http://example.com/?a=1&b=2',
  '\u202e名\u0000字\ud800',
  '}{color:#ff0000}',
];

test.each(HOSTILE)('`playerText` turns %j into plain text', typed => {
  const safe = playerText(typed);
  expect(Utils.checkSpecialChar(safe.replaceAll(' ', ''))).toBe(true);
  // Converting a text twice must give the same result as converting it once, since `mergeUserName`
  // converts names itself.
  expect(playerText(safe)).toBe(safe);
  const inMessage = `甲：${safe}`;
  // Here the text is put in before `PHE.format` runs, so a tag left in it would be formatted. With
  // `{$0}` below, it is put in during formatting and only the rich text parser reads it
  // afterwards.
  expect(shown(Msg.getPHE('said', '甲', safe))).toEqual({ text: inMessage, links: [], colors: [] });
  expect(shown(Msg.getParam('said', ['甲', safe])).text).toBe(inMessage);
  expect(shown(PHE.format(`{color:#1}{$0}{/color}`, [safe])).text).toBe(safe);
  // The server doesn't escape the names that it sends for these tags.
  for (const mark of ['user', 'me', 'you']) {
    const { links, text } = shown(PHE.format(`{${mark}:$0}`, [typed]));
    // Removes the brackets and the VIP token from the displayed text, so `[$3$孤鹜]` becomes `孤鹜`.
    // The one link must contain exactly the name that is shown, with no further parts.
    expect(links).toEqual([`USER_INFO:${text.replace(/^\[(\$\d+\$)?|\]$/g, '')}`]);
  }
});

test('`playerText` keeps ordinary names and line breaks', () => {
  for (const name of ['落霞与孤鹜', 'Anna-9', '秋水·长天', '剑 客', '★龙★'])
    expect(playerText(name)).toBe(name);
  expect(playerText('第一行\n第二行')).toBe('第一行\n第二行');
});
