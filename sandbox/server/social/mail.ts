import type { Calls } from '#platform/core/remote/calls';
import { type Goods, give, isSingle } from '../bag';
import { eachDay, seconds } from '../clock';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import type { Character, World } from '../core/World';
import { type Person, personByName, personOf } from '../people';
import { codeOf } from '../tables';

// Sends mails. Players who are offline find them at the next login:
//
//   sendMail(person, { title: '世界首领', text: '你名列第3名。', goods: dropsOf(row.award) });

type Player = Entity<'Player'>;
type Mail = Parameters<Calls<'Player', 'client'>['onRecvMail']>[0];

/** Receiver of a mail: a player who is online, or a person who may be offline. */
export interface Addressee {
  readonly world: World;
  readonly character: Character;
  readonly player?: Player;
}

export interface Letter {
  readonly title: string;
  /** Text, which can contain markup such as links. */
  readonly text: string;
  readonly goods?: readonly Goods[];
  /** Name of the sender; undefined for mails of the system. */
  readonly fromName?: string;
}

const UNREAD = 0;
const READ = 1;
const FINISHED = 3;

const DAY = 86_400;
const KEPT = 30 * DAY;
const KEPT_WHEN_FINISHED = 7 * DAY;

const WELCOME: Letter = {
  title: '初入江湖',
  text: '少侠初来乍到，略备薄礼，望笑纳。{linkText:OPEN_PANEL:BagView;#1d8a4c}打开背包{/linkText}，看看都有些什么吧。',
  goods: [
    { id: 201, num: 3 },
    { id: 101, num: 10 },
  ],
};

/** Maximum length of the title of a player's mail, in characters. */
const LONGEST_TITLE = 20;
const LONGEST_TEXT = 500;
const MOST_MAILS = 200;
/** Maximum number of unread mails from one player to another. */
const MOST_UNREAD = 10;

/**
 * Maximum number of non-stackable items in a mail. More items wouldn't fit into the bag, so the rest is sent in further
 * mails.
 */
const MOST_PIECES = 50;

const box = keep('mail', () => ({ lastSN: 0, mails: [] as Mail[], isWelcomed: false }));

export function sendMail(to: Addressee, letter: Letter): void {
  const { world, character } = to;
  // Simulated players don't need mail.
  if (!character.account) return;
  for (const goods of parcels(letter.goods ?? [])) {
    const mail = put(to, { ...letter, goods });
    for (const player of world.players) if (player.character === character) player.client.onRecvMail(mail);
  }
}

function parcels(goods: readonly Goods[]): Goods[][] {
  const all: Goods[][] = [[]];
  let room = MOST_PIECES;
  for (const each of goods) {
    const isPiece = isSingle(each.id);
    for (let left = each.num; left > 0; ) {
      if (!room) {
        all.push([]);
        room = MOST_PIECES;
      }
      const part = isPiece ? Math.min(left, room) : left;
      if (isPiece) room -= part;
      left -= part;
      all.at(-1)!.push({ ...each, num: part });
    }
  }
  return all;
}

/** Sends a mail if the person is offline. Online players get other messages instead. */
export function writeIfAway(person: Person, letter: Letter): void {
  if (!person.player) sendMail(person, letter);
}

function put(to: Addressee, { title, text, goods = [], fromName = '' }: Letter): Mail {
  const kept = box(to);
  const sendTime = seconds(to);
  const mail: Mail = {
    title,
    text,
    fromName,
    mailSN: ++kept.lastSN,
    sendTime,
    expireTime: sendTime + KEPT,
    flag: UNREAD,
    items: goods.map(each => ({ idx: 0, extra: '', ...each })),
    recvItems: false,
  };
  kept.mails.push(mail);
  return mail;
}

const holdsGoods = ({ items, recvItems }: Mail): boolean => items.length > 0 && !recvItems;
const mailOf = (player: Player, mailSN: number) => box(player).mails.find(mail => mail.mailSN === mailSN);

const wide: Readonly<Record<string, string>> = { '{': '｛', '}': '｝', '<': '＜', '>': '＞' };
/** Replaces the characters that start markup, so that players' texts can't contain markup. */
const plain = (text: string) => text.replace(/[{}<>]/g, sign => wide[sign]);

/** Deletes the mails for which `isGone` returns true, and notifies the client. */
function remove(player: Player, isGone: (mail: Mail) => boolean): void {
  const kept = box(player);
  const gone = kept.mails.filter(isGone);
  if (!gone.length) return;
  kept.mails = kept.mails.filter(mail => !gone.includes(mail));
  player.client.onDelMail(gone.map(({ mailSN }) => mailSN));
}

eachDay(player => remove(player, ({ expireTime }) => expireTime <= seconds(player)));
// Unread mails that arrived while the player was offline don't expire before the player can read them.
whenJoined(player => {
  const { leftAt } = personOf(player);
  for (const mail of box(player).mails)
    if (mail.flag === UNREAD && mail.sendTime > leftAt) mail.expireTime = seconds(player) + KEPT;
}, -4);
whenJoined(player => {
  const kept = box(player);
  if (!kept.isWelcomed) {
    kept.isWelcomed = true;
    put(player, WELCOME);
  }
  player.client.onLoadMails(kept.mails);
});

answer('Player', {
  setMailFlag(player, mailSN, flag) {
    const mail = mailOf(player, mailSN);
    if (!mail || (flag !== READ && flag !== FINISHED)) return;
    // A mail is only finished if its items were claimed.
    const isFinished = !holdsGoods(mail);
    mail.flag = isFinished ? FINISHED : READ;
    if (isFinished) mail.expireTime = Math.min(mail.expireTime, seconds(player) + KEPT_WHEN_FINISHED);
    player.client.onMailFlag(mailSN, mail.flag, mail.expireTime);
  },
  getMailItems(player, mailSN) {
    const mail = mailOf(player, mailSN);
    if (!mail || !holdsGoods(mail)) return;
    if (!give(player, mail.items)) return player.client.onGetMailItems(mailSN, codeOf('bag_no_room'));
    mail.recvItems = true;
    player.client.onGetMailItems(mailSN, 0);
    if (mail.flag !== READ) return;
    // The mail was already read, so it is finished now.
    mail.flag = FINISHED;
    player.client.onMailFlag(mailSN, FINISHED, mail.expireTime);
  },
  delMail: (player, mailSNs) =>
    remove(player, mail => mailSNs.includes(mail.mailSN) && mail.flag === FINISHED && !holdsGoods(mail)),
  sendMail(player, receiver, title, text) {
    const person = personByName(player, receiver);
    const isSound = title && text && title.length <= LONGEST_TITLE && text.length <= LONGEST_TEXT;
    if (!person) return player.client.onCommonRet(codeOf('mail_no_receiver'));
    if (!isSound) return player.client.onCommonRet(codeOf(title ? 'mail_text_null' : 'mail_title_null'));
    const { mails } = box(person);
    const unread = mails.filter(({ fromName, flag }) => fromName === player.props.name && flag === UNREAD);
    if (mails.length >= MOST_MAILS || unread.length >= MOST_UNREAD)
      return player.client.onCommonRet(codeOf('mail_too_much'));
    sendMail(person, { title, text: plain(text), fromName: player.props.name });
  },
  clearMail: player => remove(player, mail => mail.flag === FINISHED && !holdsGoods(mail)),
});
