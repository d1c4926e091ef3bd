import { use } from '#platform/core/classes';
import type { Msg } from './Msg';
import { PHE } from './PHE';
import { playerText } from './playerText';

type Mark = Parameters<typeof PHE.define>;

const LINK_COLOR = '#ffcc00';

/** Names of the links that send a request when the player taps them, by markup tag. */
const OFFERS = {
  joinTeam: 'JOIN_TEAM_DUNGEON',
  bloodyBattleJoinTeam: 'JOIN_BLOODY_TEAM_DUNGEON',
  undertownJoinTeam: 'UNDERTOWN_JOIN_TEAM',
  PartyDungeonJoinTeam: 'PARTY_DUNGEON_JOIN_TEAM',
  wantedBattleJoinTeam: 'JOIN_WANTED_TEAM_DUNGEON',
  shouTu: 'FATE_SHOUTU',
  baiShi: 'FATE_BAISHI',
  shouTuAgree: 'FATE_SHOUTU_AGREE',
  shouTuReject: 'FATE_SHOUTU_REJECT',
};

const offer = ([mark, event]: [string, string]): Mark => [
  mark,
  `{linkText:${event}:%[$0%];%[$1%]}`,
  '{/linkText}',
  ['', LINK_COLOR],
];

const whole = (value: unknown): number => Math.trunc(Number(value)) || 0;

const itemOf = (id: unknown) => use('Item')?.getItemObject(0, whole(id));

/**
 * Creates a tag that shows a companion's name, linked to the item that unlocks the companion. The tag's only argument is
 * the companion's ID. The defaults of the other arguments are only kept for extensions.
 */
const companion = (mark: string, standIn: string, find: (id: number) => any): Mark => [
  mark,
  '{link:ITEM_BASE_TIP:%[$0%]}{q:$2}<u>{$$1}</u>{/q}{/link}',
  '',
  ['ITEM_ID', standIn, 0],
  ([id]) => {
    const { name = '??', activationItem = 0 } = find(whole(id)) ?? {};
    return [activationItem, name, itemOf(activationItem)?.quality ?? 0];
  },
];

/** Returns the markup tags that only this game has. They show quality colours, links, players and items. */
export function gameMarks(msg: typeof Msg): Mark[] {
  /** Returns a player's name and VIP token. The first argument is a plain name or the result of `mergeUserName`. */
  const user = (args: readonly any[]): [name: string, vip: string] => {
    const [name, type, level, isYear, vipLevel] = msg.splitUserName(String(args[0])) ?? args;
    return [playerText(name), msg.getVipHtml(type, level, isYear, vipLevel)];
  };
  const userArgs = ['NAME;VIP', 0, 0, 0, 0];
  const isMe = (name: string) => name === playerText(use('Player')?.name);

  return [
    ['font', '<font face="{$$0}">', '</font>', ['FONT']],
    ['q', '{color:$0}', '{/color}', [0], ([q]) => [use('ColorUtils')?.getColor(whole(q), false)]],
    ['name', '<b>{q:$0}', '{/q}</b>', [0]],
    ['link', '<a href="event:{$$0}">', '</a>', ['LINK']],
    ['linkText', '{link:$0}{color:$1}<u>', '</u>{/color}{/link}', ['LINK', LINK_COLOR]],
    ['leading', '<textformat leading="{$$0}">', '</textformat>', [2]],
    ...Object.entries(OFFERS).map(offer),
    ['user', '{link:USER_INFO:%[$0%]}[<u>{$1}{$0}</u>]{/link}', '', userArgs, user],
    [
      'me',
      '{$0}',
      '',
      userArgs,
      args => {
        const [name, vip] = user(args);
        return [PHE.formatMark('user', isMe(name) ? msg.getContent('common_me_name') : name, vip)];
      },
    ],
    [
      'you',
      '{$0}',
      '',
      userArgs,
      args => {
        const [name, vip] = user(args);
        return [isMe(name) ? msg.getContent('common_you_name') : PHE.formatMark('user', name, vip)];
      },
    ],
    ['emot', '<emot id="{$$0}"/>', '', ['01']],
    ['quality', '{q:$0}{$1}{/q}', '', [0], ([q]) => [q, msg.getColorName(whole(q))]],
    [
      'item',
      '{link:ITEM_BASE_TIP:%[$0%]:%[$4%]}{q:$2}【<u>{$$1}</u>】{/q}{/link}{$3}',
      '',
      ['ITEM_ID', 0, ''],
      ([id, count, extra]) => {
        const { name = '??', quality = 0 } = itemOf(id) ?? {};
        const times = count > 1 ? `*${use('CurrencyConstD')?.formatMoney(count) ?? count}` : '';
        // Removes unpaired surrogates, which `encodeURI` can't encode.
        return [whole(id), name, quality, times, encodeURI(String(extra).replace(/\p{Cs}/gu, ''))];
      },
    ],
    companion('soldier', 'SOLDIER_NAME', id => use('SoldierCon')?.sysInfo.getInfoById(id)),
    companion('pet', 'PET_NAME', id => use('PetCon')?.petSysInfo.getPetInfoById(id)),
    companion('peri', 'PERI_NAME', id => use('PeriCon')?.periSysInfo.getPeriInfoById(id)),
  ];
}
