/*
 * Tests the mailbox from sending a mail on the server to what the list and the window show. The
 * tests share one player, so each starts with an emptied mailbox, and those that claim items
 * compare the bag with an earlier count. Requests and answers take time, so `pass` must run
 * between an action and the check of its result. Some tests call the client's handlers directly,
 * to create situations such as a deletion without a request.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { pass, workTime } from '#platform/core/testing';
import { screen } from '#platform/engine/screen';
import { middleOf, tapAt, tapOn } from '#sandbox/inspect';
import { countOf, give, take } from '#sandbox/server/bag';
import { sendMail } from '#sandbox/server/social/mail';
import { player, playGame } from '#sandbox/wholeGame.testing';
import { UI } from '#ui/UI';
import { MailCon } from './MailCon';
import { Flag, type MailInfo } from './MailInfo';
import type { MailItem } from './MailItem';

// Runs the client and its server in one process, with real taps.

const con = () => MailCon.in!;
const view = () => UI.in.getUI('MailView')!;
const letter = () => UI.in.getUI('MailWindow')!;
const row = (index: number) => view().mailList.rendererAt(index) as unknown as MailItem;
/**
 * The 4 is the value of `ALL`. Unsorted mails come in the order of `mailSN`, which many
 * expectations below rely on.
 */
const all = (isSorted = false) => con().getMailInfoArrByFlag(4, isSorted);
const flags = () => all().map(({ flag, isHaveAccessoryCanGet }) => [flag, isHaveAccessoryCanGet]);

const ORE = 101;
const SWORD = 2001;
const send = (title: string, ...goods: [id: number, num: number][]) =>
  sendMail(player(), { title, text: title, goods: goods.map(([id, num]) => ({ id, num })) });

playGame();

// The order of the steps matters. `clearMail` deletes only finished mails, and a mail with
// unclaimed items can't be finished, so the items are claimed first. As `getMailItems` sends
// nothing when the bag is full, tests that fill the bag must empty it again.
beforeEach(async () => {
  // Empties the mailbox before each test.
  for (const mail of all()) con().getMailItems(mail.mailSN);
  await pass(100);
  for (const mail of all()) con().setMailFlag(mail.mailSN, Flag.FINISHED);
  await pass(100);
  con().clearMail();
  await pass(100);
  expect(all()).toEqual([]);
});

test('reads, claims and deletes mails when the player taps the buttons', async () => {
  send('问候');
  send('奖励', [ORE, 5]);
  await pass(100);
  UI.in.openUI('MailView');
  await pass(100);
  // Both mails are unread, so the later one comes first. With equal times, the one with
  // attachments would.
  expect([0, 1].map(index => [row(index).titleTxt.text, row(index).accessoryFlag.visible])).toEqual([
    ['奖励', true],
    ['问候', false],
  ]);
  expect([view().getAllBtn.enabled, view().delAllBtn.enabled]).toEqual([true, false]);
  const before = countOf(player(), ORE);

  tapOn(row(0));
  await pass(100);
  expect([letter().getItemBtn.visible, letter().delBtn.visible]).toEqual([true, false]);
  // Opening the window marked the second mail as `READ` and not `FINISHED`, because its items
  // weren't claimed yet.
  expect(all().map(({ flag }) => flag)).toEqual([Flag.UNREAD, Flag.READ]);
  tapOn(letter().getItemBtn);
  await pass(500);
  expect([UI.in.isOpen('MailWindow'), countOf(player(), ORE) - before]).toEqual([false, 5]);
  expect(row(0).accessoryFlag.currentState).toBe('2');

  tapOn(view().delAllBtn);
  await pass(600);
  // The other mail is still unread, so `delAllMail` leaves it out.
  expect(all().map(({ title }) => title)).toEqual(['问候']);
  tapOn(row(0));
  await pass(100);
  // The button is there because opening a mail without attachments finishes it directly.
  tapOn(letter().delBtn);
  await pass(500);
  expect([all(), view().emptyTxt.visible, view().getAllBtn.enabled]).toEqual([[], true, false]);
});

test('keeps a deleted mail open, without the buttons to claim and delete', async () => {
  send('过期', [ORE, 5]);
  await pass(100);
  UI.in.openUI('MailWindow', all()[0]);
  await pass(300);
  // The deletion raises `mailsChanged`, upon which the open window finds that `MailCon` no longer
  // has the mail.
  player().client.onDelMail([all()[0].mailSN]);
  await pass(300);
  const { getItemBtn, delBtn } = letter();
  expect([UI.in.isOpen('MailWindow'), getItemBtn.visible, delBtn.visible]).toEqual([true, false, false]);
});

test('shows all mails if the server leaves out the attachments of one', async () => {
  const mail = { text: '', fromName: '', sendTime: 1, expireTime: 2, flag: 0, recvItems: false };
  const mails = [
    { ...mail, title: '问候', mailSN: 901 },
    { ...mail, title: '奖励', mailSN: 902, items: [{ id: ORE, num: 5 }] },
  ];
  // The first mail has no `items` at all, which the type forbids, hence the cast. `MailInfo`
  // replaces the missing list with an empty one.
  player().client.onLoadMails(mails as never);
  await pass(100);
  expect(all().map(({ title, isAccessory }) => [title, isAccessory])).toEqual([
    ['问候', false],
    ['奖励', true],
  ]);
  // These mails didn't come from `sendMail`, so the test removes them on the client itself.
  con().onDelMail([901, 902]);
});

test('claiming all mails loses no attachments if the bag becomes full', async () => {
  const free = 100 - countOf(player(), SWORD);
  send('剑', [SWORD, 3]);
  for (const title of ['一', '二', '三']) send(title, [SWORD, 40]);
  await pass(100);
  const before = countOf(player(), SWORD);
  con().getAllMailItems();
  await pass(300);
  const inBag = () => countOf(player(), SWORD) - before;
  // The bag has room for each single mail, but not for all of them together. The client sends all requests, and the
  // server refuses the last one.
  expect(free).toBeGreaterThan(83);
  // The first three mails hold 3 + 40 + 40 = 83 swords. The fourth would bring the total to 123.
  expect([inBag(), con().numOfUnreceived]).toEqual([83, 1]);
  expect(all().map(mail => mail.canDel)).toEqual([true, true, true, false]);
  con().delAllMail();
  // `delAllMail` sends only the mails that can be deleted. This call bypasses that filter and
  // names the unclaimed mail too, so that the server has to keep it.
  (con() as any).owner.hall.delMail(all().map(({ mailSN }) => mailSN));
  await pass(300);
  // The client asked for `FINISHED` for this mail as well, but it remains `READ` as long as its
  // items are unclaimed.
  expect(flags()).toEqual([[Flag.READ, true]]);
  take(player(), SWORD, 83);
  await pass(100);
  con().getAllMailItems();
  await pass(300);
  expect([countOf(player(), SWORD) - before, con().numOfUnreceived]).toEqual([40, 0]);
  take(player(), SWORD, 40);
});

test('claiming all mails shows one message and sends no request if the bag is full', async () => {
  const before = countOf(player(), SWORD);
  // Brings the number of swords to 95, at which `hasRoom` refuses any claim, whatever the mail
  // contains.
  give(player(), [{ id: SWORD, num: 95 - before }]);
  send('无物');
  send('一', [ORE, 1]);
  send('二', [ORE, 1]);
  await pass(100);
  const alert = vi.spyOn(Prompt, 'alert').mockImplementation(() => {});
  con().getAllMailItems();
  await pass(200);
  expect(alert).toHaveBeenCalledOnce();
  // The loop goes by `mailSN`. It finishes the mail without items, then stops at the first refused
  // claim, before marking that mail or reaching the next.
  expect(flags()).toEqual([
    [Flag.FINISHED, false],
    [Flag.UNREAD, true],
    [Flag.UNREAD, true],
  ]);
  // Makes room again, so that the next `beforeEach` can claim the two remaining mails.
  take(player(), SWORD, 95 - before);
  await pass(100);
});

test('shows at most 50 mails, and adds the waiting ones when the player has deleted others', async () => {
  const question = vi.spyOn(Prompt, 'confirm').mockImplementation(() => undefined as never);
  for (let i = 0; i < 55; i++) send(`第${i}封`);
  await pass(200);
  const sns = all().map(({ mailSN }) => mailSN);
  // Each of the 5 mails beyond the limit asks for room. The mock returns no open question, so the
  // check that prevents repeated questions doesn't apply here.
  expect([sns.length, question.mock.calls.length]).toEqual([50, 5]);
  const events: string[] = [];
  const listen = () => events.push(Events.mailsChanged);
  App.addL(Events.mailsChanged, listen);
  const last = sns.at(-1)!;
  // One of the deleted mails isn't in the shown list yet.
  con().onDelMail([sns[0], sns[1], last + 1]);
  App.removeL(Events.mailsChanged, listen);
  // Two shown mails are gone, so two waiting ones move up. `last + 1` was deleted while waiting
  // and is skipped; `last + 4` and `last + 5` keep waiting.
  expect(all().map(({ mailSN }) => mailSN)).toEqual([...sns.slice(2), last + 2, last + 3]);
  // Removing and refilling together raise a single event, so the list is filled once.
  expect(events).toEqual([Events.mailsChanged]);
  con().onDelMail(sns);
  // `sns` also contains the two mails deleted before, which does no harm. The 48 others go, and
  // the last two waiting mails join the two already shown.
  expect(all().map(({ mailSN }) => mailSN)).toEqual([2, 3, 4, 5].map(step => last + step));
});

test('sorts the mails, and shows the remaining time of each', async () => {
  send('旧');
  await pass(3000);
  send('新');
  send('礼', [ORE, 1]);
  await pass(100);
  con().setMailFlag(all()[1].mailSN, Flag.READ);
  await pass(100);
  // The flag outweighs the time: the newer mail `新` was read, so it comes after the older unread
  // one.
  expect(all(true).map(({ title }) => title)).toEqual(['礼', '旧', '新']);
  UI.in.openUI('MailView');
  await pass(100);
  const mail = row(0).data as MailInfo;
  // Rounds down to whole seconds, as in the times that the server sends.
  const now = Date.now() - (Date.now() % 1000);
  const left = () => row(0).leftTimeTxt.text;
  mail.set_expireTime(now + 220_000);
  expect(left()).toBe('剩余3分');
  mail.set_expireTime(now + 3000);
  await pass(1000);
  // Up to a second was lost by the rounding and one more has passed, so either 1 or 2 can be
  // shown.
  expect(left()).toMatch(/^剩余[12]秒$/);
  await pass(3000);
  expect(left()).toBe('剩余0秒');
});

test('deletes the read mails even if a new one has just arrived', async () => {
  send('问候');
  await pass(100);
  UI.in.openUI('MailView');
  await pass(1000);
  tapOn(view().getAllBtn);
  await pass(3000);
  send('奖励', [ORE, 5]);
  await pass(300);
  const { x, y } = middleOf(view().delAllBtn);
  tapAt(screen.stage!, x, y);
  await pass(100);
  // Claiming all has finished the first mail, which had no items. The new one is unread and must
  // survive.
  expect(all().map(({ title }) => title)).toEqual(['奖励']);
});

test('fills a list of 200 mails in less than 16 ms', () => {
  // Measures real work, which a faked clock wouldn't show.
  vi.useRealTimers();
  UI.in.openUI('MailView');
  const mails = Array.from({ length: 200 }, (_, index) => ({
    ...all()[0],
    title: `${index}`,
    mailSN: index,
  }));
  const { mailList } = view();
  const times = Array.from({ length: 9 }, (_, round) => {
    const start = workTime();
    // Reverses the order every other round, so that the rows get different mails each time.
    mailList.collection = round % 2 ? mails : mails.toReversed();
    view().validateNow();
    return workTime() - start;
  });
  // Only the fastest round counts, because the first ones include the time for compiling the code.
  expect(Math.min(...times)).toBeLessThan(16);
});
