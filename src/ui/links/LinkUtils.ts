import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { Item } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { refuses } from '#framework/prompts/refusals';
import { classes, use } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import type { DisplayEvent } from '#platform/engine/events';
import { GameStatic } from '../GameStatic';
import { mainRoom, ownRoomAgent } from '../ownRoomAgent';
import { ITEM_TIP, Tips, TipVO } from '../Tips';
import { UI } from '../UI';
import { PARAMETERS, REPLACEMENTS, refusalOf } from './panels';
import { REQUESTS } from './requests';

type Params = readonly string[];
type Action = (params: Params) => unknown;

/** Names of links, by their number in the tables. Some of these links have no effect. */
export const LINK_TYPE_MAP: Readonly<Record<number, string>> = {
  1: 'FIND_NPC',
  2: 'OPEN_CUSTOMS',
  3: 'OPEN_PANEL',
  4: 'MAP_POS',
  5: 'PLAY_PLOT',
  6: 'JOIN_PARTY',
  7: 'PARTY_TASK',
  8: 'KNOWLEDGE_ACHIEVEMENT',
  9: 'FIND_TELEPORT',
  10: 'CHALLENGE_BOSS',
  12: 'USER_INFO',
  13: 'JOIN_TEAM_DUNGEON',
  15: 'JOIN_BLOODY_TEAM_DUNGEON',
  16: 'EXEC_FUNCTION',
  17: 'PARTY_DUNGEON_JOIN_TEAM',
  18: 'FATE_SHOUTU',
  19: 'FATE_BAISHI',
  20: 'FATE_SHOUTU_AGREE',
  21: 'FATE_SHOUTU_REJECT',
  22: 'JOIN_WANTED_TEAM_DUNGEON',
  23: 'UNDERTOWN_JOIN_TEAM',
};

/**
 * Creates an action that accepts an invitation to a team. The link contains `count` IDs. If `asksPower` is
 * set, the required power follows. Missing numbers count as 0.
 */
function invitation(
  funcId: number,
  count: number,
  asksPower: boolean,
  join: (ids: readonly number[]) => unknown,
): Action {
  return ([text = '']) => {
    if (!use('NewFunction')?.isOpen(funcId, true)) return false;
    const parts = text.split(',');
    const ids = Array.from({ length: count + 1 }, (_, index) => Number.parseInt(parts[index], 10) || 0);
    if (!asksPower || (use('Player')?.ability ?? 0) >= ids[count]) return join(ids);
    Prompt.msgId('wanted_promote_ability');
    return false;
  };
}

const openFate = () => {
  if (!use('NewFunction')?.isOpen(Feature.FATE, true)) return false;
  // The tab with the requests of masters and apprentices.
  UI.in.openUI('FateView', '3,2');
  return true;
};

const answerPupil =
  (answer: 'agreeShouTu' | 'rejectShouTu'): Action =>
  ([rid]) => {
    use('FateCon')?.[answer](Number(rid) || 0);
    return true;
  };

/** Actions of links, by the link's name. */
const ACTIONS: ReadonlyMap<string, Action> = new Map(
  Object.entries<Action>({
    OPEN_PANEL: openPanel,
    CHALLENGE_BOSS: () => {
      if (refuses([!mainRoom(), 'round_is_not_mainroom'])) return false;
      return ownRoomAgent()?.reqBoss();
    },
    USER_INFO: showPlayer,
    ITEM_BASE_TIP(params) {
      LinkUtils.createItemTipData(params);
      return true;
    },
    EXEC_FUNCTION: ([name, ...params]) => LinkUtils.execFunction(name, params),
    JOIN_TEAM_DUNGEON: invitation(Feature.TEAM_DUNGEONS, 2, false, ([dungeon, leader]) =>
      use('TeamDungeonCon')?.reqJoinTeam(dungeon, leader, true),
    ),
    JOIN_BLOODY_TEAM_DUNGEON: invitation(Feature.BLOODY_BATTLES, 3, true, ([chapter, dungeon, leader]) =>
      use('BloodyBattleCon')?.reqBloodyBattleJoinTeam(chapter, dungeon, leader, true),
    ),
    UNDERTOWN_JOIN_TEAM: invitation(Feature.UNDERTOWN, 3, true, ([chapter, dungeon, leader]) =>
      use('Undertown')?.reqJoinUndertownTeam(chapter, dungeon, leader),
    ),
    PARTY_DUNGEON_JOIN_TEAM: invitation(Feature.GUILD, 2, false, ([stage, leader]) =>
      use('PartyDungeonCon')?.reqPartyDungeonJoinTeam(stage, leader, true),
    ),
    // The text before the first comma contains the team's ID and the required power, such as "9_400".
    JOIN_WANTED_TEAM_DUNGEON: ([text = '']) => joinWanted([text.split(',')[0].replace('_', ',')]),
    FATE_SHOUTU: openFate,
    FATE_BAISHI: openFate,
    FATE_SHOUTU_AGREE: answerPupil('agreeShouTu'),
    FATE_SHOUTU_REJECT: answerPupil('rejectShouTu'),
  }),
);

const joinWanted = invitation(Feature.WANTED_ORDERS, 1, true, ([team]) =>
  use('Wanted')?.reqRewardTokenJoinTeam(team, false, true),
);

function showPlayer([name = '']: Params): boolean {
  const player = use('Player');
  if (name === player?.name || name === Msg.getContent('common_me_name')) {
    UI.in.openUI('PlayerInfoWindowView');
  } else player?.getAnotherPlayerInfo(name);
  return true;
}

function openPanel([view, ...params]: Params): boolean {
  if (!LinkUtils.panelFuncIsOpen([view, ...params]) || !LinkUtils.paramValidate(view, params)) return false;
  if (!view) {
    Prompt.msgId('sys_func_not_realize');
    return false;
  }
  if (view === 'ShopView') {
    use('Player')?.shop?.openShopUI(Number(params[0]));
    return true;
  }
  const opened = LinkUtils.modifyCmd(view);
  if (!UI.getClassVO(opened)) return false;
  UI.in.openUI(opened, LinkUtils.modifyParam(opened, params));
  return true;
}

/**
 * Opens the links in texts and tables. A link consists of a name and parameters, separated by colons. Because
 * texts from other players can contain links, a link can only start the actions that the tables in this
 * folder list.
 */
export class LinkUtils {
  /** Set for a second after a link was tapped. Objects below the text then ignore the tap. */
  static isLink = false;

  static makeLink(type: number, param: string | number = ''): string {
    const name = LINK_TYPE_MAP[type];
    return name ? `${name}:${param}` : '';
  }

  /**
   * Opens a link by its number in the tables. Closes the windows in `closeNames` if the link had an effect.
   */
  static openTypeLink(type: number, param?: string | number, closeNames: readonly string[] = []): boolean {
    const isDone = LinkUtils.openLink(LinkUtils.makeLink(type, param));
    if (isDone) LinkUtils.closeOtherUI(closeNames);
    return isDone;
  }

  /** Opens a link. Returns whether the link had an effect. */
  static openLink(link: string | undefined): boolean {
    const [name, ...params] = (link ?? '').split(':');
    return !!ACTIONS.get(name)?.(params);
  }

  /** Handler for the "link" events of labels. */
  static linkHandler(event: DisplayEvent<string>): void {
    event.stopNow();
    LinkUtils.isLink = true;
    Functor.delay(() => {
      LinkUtils.isLink = false;
    }, 1000);
    LinkUtils.openLink(event.data);
  }

  /**
   * Returns whether the game feature to which a window belongs is unlocked. `params` contains the name and the
   * parameters of the window.
   */
  static panelFuncIsOpen(params: Params): boolean {
    if (GameStatic.isInFight) return false;
    const key = params[0] === 'ScrambleBossWindowView' ? params[0] : params.join(':');
    const funcId = Data.getOppItem('OpenFunctionData', key);
    return !funcId || !!use('NewFunction')?.isOpen(funcId, true);
  }

  static paramValidate(view: string, params: Params, showMsg = true): boolean {
    const failed = refusalOf(view, params, showMsg);
    if (failed?.message && (showMsg || failed.always)) Prompt.msgId(failed.message);
    return !failed;
  }

  static modifyCmd(view: string): string {
    return REPLACEMENTS.get(view)?.(view) ?? view;
  }

  static modifyParam(view: string, params: Params): unknown {
    const read = PARAMETERS.get(view);
    return read ? read(params) : params[0];
  }

  /**
   * Shows an item's tip. The data of the item can contain colons, so all parts after the ID are joined again.
   */
  static createItemTipData([id, ...rest]: Params): void {
    let extra: string;
    try {
      extra = decodeURIComponent(rest.join(':'));
    } catch {
      // The player tapped a link with a damaged text.
      return;
    }
    const item = Item.getItemObject(0, Number(id), 0, extra || undefined);
    if (item) Tips.ins.showTipsByTipVo(new TipVO(ITEM_TIP, item));
  }

  static closeOtherUI(names: readonly string[]): void {
    for (const name of names) UI.in.closeUI(name);
  }

  static execFunction(name: string, params: Params): boolean {
    return !!REQUESTS.get(name)?.(params[0]);
  }
}

classes.register('com.LinkUtils', LinkUtils);
