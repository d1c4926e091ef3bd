/*
 * Runs the checkers that compare names in the client's code and tables with what exists: messages,
 * skins, states, requests, events, links and red points. The inputs are short pieces of code and
 * table rows. Because much of the code is searched with regular expressions, line breaks,
 * indentation and spaces in these strings are part of the test. Misspelled names such as
 * `mail_nnoe` are deliberate.
 */
import { expect, test } from 'vitest';
import { looseLinks } from './links';
import { nameFaults, stateFaults, unanswered, undeclaredAnswers, unraised } from './names';
import { redFaults } from './reds';

/**
 * IDs are strings without separators, because `50_010` in code is turned into '50010' before the
 * lookup.
 */
const known = {
  message: new Set(['mail_none', 'mail_read']),
  function: new Set(['50010']),
  'red point': new Set(['11600']),
  skin: new Set(['MailSkin']),
  event: new Set(['c11', 'c75']),
  picture: new Set(['mail_open']),
};
const faultsIn = (code: string) => nameFaults({ 'src/a.ts': code }, known);

// `isOpen('MailView')` passes because a function name that isn't a number can be a window. The
// path in `updateImage` passes because pictures are only looked up if their name has no "/".
test.each([
  ["Prompt.msgId('mail_none', 1);"],
  ["Msg.getPHE(isRead ? 'mail_read' : 'mail_none')"],
  ["UI.in.isOpen('MailView')"],
  ['const MAIL = 50_010;\nthis.regFunc(this.readBtn, MAIL);'],
  ['this.bindItem(this.readBtn, 11_600, [1])'],
  ["override commands = ['c11', 'c75'];"],
  ["image('mail_open', { width: 2 })"],
  ["this.updateImage(this.icon, 'resource/assets/res/mail/open.png')"],
])('`nameFaults` accepts %s', code => {
  expect(faultsIn(code)).toEqual([]);
});

test.each([
  ["\nPrompt.msgId('mail_nnoe', 1);", 'src/a.ts:2 there is no message mail_nnoe'],
  ["refuses([a(b, c), 'mail_none'], [!d, 'mail_nnoe'])", 'src/a.ts:1 there is no message mail_nnoe'],
  ["pay(price, { key: 'read', action: 'mail_nnoe' }, send)", 'src/a.ts:1 there is no message mail_nnoe'],
  [
    'readonly redChecks: readonly RedCheck[] = [[7, () => this.check()]];',
    'src/a.ts:1 there is no red point 7',
  ],
  ["Msg.getPHE(isRead ? 'mail_read' : 'mail_nnoe')", 'src/a.ts:1 there is no message mail_nnoe'],
  ['const MAIL = 50_011;\nisOpen(MAIL)', 'src/a.ts:2 there is no function 50011'],
  ['tabs([{ funcId: 50_010, type: 7 }])', 'src/a.ts:1 there is no red point 7'],
  ['this.bindItem(get(a, b), 7)', 'src/a.ts:1 there is no red point 7'],
  ["static override skin = 'MialSkin';", 'src/a.ts:1 there is no skin MialSkin'],
  ["override commands = ['c11', 'c76'];", 'src/a.ts:1 there is no event c76'],
  ["image('mail_opne')", 'src/a.ts:1 there is no picture mail_opne'],
  [
    "static override skin = 'MailSkin';\nUI.in.openUI('IntroductionView', { skinName: this.skinName })",
    'src/a.ts:2 there is no message common_introduction_MailSkin',
  ],
])('`nameFaults` reports the unknown name in %s', (code, fault) => {
  // The list must have exactly one entry, so the valid names next to a wrong one are checked too.
  expect(faultsIn(code)).toEqual([fault]);
});

test('`unanswered` reports every unanswered request if the feature has a file in sandbox/server', () => {
  const calls =
    "calls('Player', { hall: { readMail: 'id: int', dropMail: '' }, client: { onReadMail: '' } })";
  // Both features declare the same requests, but only `social/mail` has a file on the server, so
  // `chat` is skipped. `onReadMail` isn't in the `hall` block and is no request.
  const client = { 'src/features/social/mail/calls.ts': calls, 'src/features/social/chat/calls.ts': calls };
  const server = { 'sandbox/server/social/mail.ts': "answer('Player', { readMail(player, id) {} })" };
  expect(unanswered(client, server)).toEqual([
    'src/features/social/mail/calls.ts declares dropMail, but nothing in sandbox/server answers it',
  ]);
});

test('`unanswered` reports a request outside of the features only if the client sends it', () => {
  // Both methods forward a request of their own name through `hall`, which doesn't count as
  // sending it. Only `heroRelive` is also called from elsewhere. The two spaces before the methods
  // are needed to recognize them as forwarding methods.
  const client = {
    'src/scene/calls.ts': "calls('RoomAgent', { hall: { heroDie: '', heroRelive: '' } })",
    'src/scene/RoomAgent.ts':
      '  heroDie() {\n    this.hall.heroDie();\n  }\n  heroRelive() {\n    this.hall.heroRelive();\n  }',
    'src/scene/Room.ts': 'agent.heroRelive();',
  };
  expect(unanswered(client, {})).toEqual([
    'src/scene/calls.ts declares heroRelive, but nothing in sandbox/server answers it',
  ]);
});

test('`undeclaredAnswers` reports payments whose answer is not declared', () => {
  // Three ways to pay: a callback inside `pay`, the first `hall` call after `pauseTaps`, and a
  // constant whose value is looked up before the call. `hall.look()` comes after the end of `pay`
  // and must not be reported.
  const client = {
    'src/a.ts': 'this.pay(price, asking, () => {\n  this.owner.hall.buy(id);\n});\nhall.look();',
    'src/b.ts': 'pauseTaps();\nthis.owner.hall.smelt(id);',
    'src/c.ts': 'const send = () => this.owner.hall.rise(id);\nthis.pay(price, {}, send);',
  };
  // Only undefined means that an answer isn't declared, so any string is enough here.
  expect(undeclaredAnswers(client, () => '')).toEqual([]);
  expect(undeclaredAnswers(client, () => undefined).map(line => line.split(',')[0])).toEqual([
    'src/a.ts pays with buy',
    'src/b.ts pays with smelt',
    'src/c.ts pays with rise',
  ]);
});

test('`unraised` reports events that have listeners but are never raised', () => {
  // Both uses of `mailRead` in `a.ts` are listeners: an entry in `commands` and a comparison. They
  // are removed before the search for raised events, so only `raise` can supply one. `mailSent` is
  // exempt because of the comment directly above its declaration.
  const files = (raise: string) => ({
    'src/events.ts': "/** Only raised by extensions. */\nexport const mailSent = 'c3';",
    'src/a.ts': 'commands = [Events.mailRead, Events.mailSent];\ncode === Events.mailRead',
    'src/b.ts': raise,
  });
  expect(unraised(files('App.dispatch(Events.mailRead)'))).toEqual([]);
  expect(unraised(files(''))).toEqual(['Events.mailRead has listeners, but is never raised']);
});

test('`stateFaults` reports states that the skin of a class does not define', () => {
  const code = (state: string) => `
export class MailView extends UIView {
  static override skin = 'MailSkin';
  update() { this.currentState = isRead ? '${state}' : 'fresh'; }
}`;
  const statesOf = () => ({ read: {}, fresh: {} });
  expect(stateFaults({ 'src/a.ts': code('read') }, statesOf)).toEqual([]);
  expect(stateFaults({ 'src/a.ts': code('raed') }, statesOf)).toEqual([
    'src/a.ts:4 MailSkin has no state raed',
  ]);
});

test('`looseLinks` reports broken links, icons without an action, and unknown controls in stories', () => {
  // `Targets` reads names by indentation: two spaces in `OTHER_NAMES`, four in the two link files.
  // `64_034` becomes the icon 64034, and `MailView` counts as a window although its base is
  // wrapped in `binding(…)`.
  const files = {
    'src/ui/registration/views.ts': "const OTHER_NAMES = {\n  POST_VIEW: 'MailView',\n}",
    'src/ui/links/LinkUtils.ts': '    OPEN_PANEL: openPanel,\n    EXEC_FUNCTION: run,\n',
    'src/ui/links/requests.ts': '    askMail: () => {},\n',
    'src/hud/activities/entries.ts': "64_034: opens('MailView')",
    'src/player/functions/Func.ts': '',
    'src/mail.ts':
      "class MailView extends binding(UIViewBase) { x() { this.regUI(this.readBtn, 'YJ-DQ'); } }",
  };
  // The table name matters, because only rows of `OpenFunctionData` are also checked for an icon
  // without an action. ID 1 has no action unless the row replaces it.
  const faultsOf = (row: object) =>
    looseLinks(files, [{ table: 'OpenFunctionData', rows: [{ id: 1, ...row }] }]);
  const text = (link: string) => ({ name: `{linkText:${link}}go{/linkText}` });
  // Only the part before the colon names the window, so `MailView:1` is valid. `shopLink` finds
  // its target in `shopLinkParam`, and `linkType` finds it in `linkProcess`.
  const fine = [
    { id: 64034, functionLocation: [1] },
    { functionLocation: [1], opens: 'MailView:1' },
    { linkType: 3, linkProcess: 'POST_VIEW', shopLink: 3, shopLinkParam: 'MailView:1' },
    text('OPEN_PANEL:MailView'),
    text('EXEC_FUNCTION:askMail:{1}'),
    { steps: [{ p_ui: 'YJ-DQ' }] },
  ];
  expect(fine.flatMap(faultsOf)).toEqual([]);
  const slips = [
    { functionLocation: [1] },
    { functionLocation: [1], opens: 'MialView' },
    { linkType: 3, linkProcess: 'MialView' },
    { btnLink: 3, btnLinkParam: 'MialView' },
    { source: [{ linktype: 3, linkparam: 'MialView' }] },
    text('OPEN_PANEL:MialView'),
    text('OPEN_PANLE:MailView'),
    text('EXEC_FUNCTION:askMial'),
    { steps: [{ p_ui: 'YJ-QD' }] },
  ];
  // Comparing counts in order shows which row failed: a missed slip gives 0 at its position, and a
  // second report gives 2.
  expect(slips.map(row => faultsOf(row).length)).toEqual(slips.map(() => 1));
});

test('`redFaults` reports red points that never disappear, belong to no game feature, or are not shown', () => {
  const files = {
    'src/a.ts': 'const PAGE = 20_401;\nonOpen(PAGE, false); bindItem(this, 5); bindItem(this, 14_300);',
  };
  const faultsOf = (...rows: object[]) => {
    // Puts the given rows under node 5, which is a child of the root 1, so that they are connected
    // to the tree.
    const all = [
      { triggerType: 1, isRoot: true, childNodeList: [5] },
      { triggerType: 5, childNodeList: rows.map(row => (row as { triggerType: number }).triggerType) },
      ...rows,
    ];
    // Keeps only the table and ID, so these tests don't check the reason of a fault.
    return redFaults(files, [{ table: 'RedPointData', rows: all }], []).map(fault => fault.split(':')[0]);
  };
  const leaf = { isLeafNode: true, funcIdList: [9] };
  const fight = { isBattleShow: [3], isIntervalShow: [7200] };
  const inner = { triggerType: 14_300, childNodeList: [14_301] };
  expect(
    faultsOf({ ...leaf, ...fight, triggerType: 20_401 }, inner, { ...leaf, triggerType: 14_301 }),
  ).toEqual([]);
  // The same row passes above with the fields of `fight`, so their absence causes this report.
  expect(faultsOf({ ...leaf, triggerType: 20_401 })).toEqual(['RedPointData 20401']);
  expect(faultsOf({ ...leaf, triggerType: 7, isIntervalShow: [7200] })).toEqual(['RedPointData 7']);
  expect(faultsOf({ ...leaf, triggerType: 7, funcIdList: [] })).toEqual(['RedPointData 7']);
  // Differs from the accepted `inner` in its ID, which `src/a.ts` doesn't mention, and has no row
  // for its child 14301.
  expect(faultsOf({ ...inner, triggerType: 14_400 })).toEqual(['RedPointData 14400']);
});
