/*
 * Tells the compiler which data the events of the application carry, so that the code raising an
 * event and its listeners agree. It consists of types only and leaves nothing at run time. Events
 * in `Plain` carry `undefined`, and the interface adds the others with their own data.
 */
import type * as Events from '#framework/events';
import type { Change } from '#platform/core/App';
import type { Struct } from '#platform/core/remote/calls';
import type { Words } from '#platform/core/words';
import type { OtherPlayer } from './answers/otherPlayers';

/** Events without data. Most of them report a changed property of the player. */
type Plain = Words<`
  c2 c4 c15 c16 c18 c19 c25 c27 c45 c76 c102 c104 c123 c126 c154 c166 c168 c187 c264 c265 c266 c267
  c268 c269 c271 c272 c277 c278 c281 c287 c304 c316 c317 c318 c319 c369 c396 c397 c398 c399 c400
  c401 c406 c407 c456 c457 c458 c459 c479 c502 c503 c504 c505 c507 c523 c534 c535 c548 c549
  c556 c557 c559 c560 c561 c562 c563 c564 c565 c566 c567 c594 c595 c620 c621 c623 c628 c629 c630
  c713`>;

/**
 * Merges into the existing interface because this file has imports and is therefore a module.
 * Without them, the block would declare a separate module instead.
 */
declare module '#platform/core/App' {
  // A code belongs either in `Plain` or in the list below. Given in both, its data type would
  // conflict with the inherited `undefined`, and the interface wouldn't compile.
  interface AppEvents extends Record<Plain, undefined> {
    [Events.nameChanged]: Change<string>;
    [Events.sexChanged]: Change;
    [Events.levelChanged]: Change;
    [Events.gradeChanged]: { oldVal: number; newVal: number };
    [Events.powerChanged]: Change;
    [Events.vipLevelChanged]: Change;
    [Events.expChanged]: Change & { addValue: number };
    [Events.moneyChanged]: Change & { addValue: number; currencyType: number };
    [Events.cultivationValChanged]: { cultivationVal: number };
    [Events.cultivateCountChanged]: { cultivateCount: number };
    [Events.culBuyCountChanged]: { culBuyCount: number };
    [Events.loginDayChanged]: { oldVal: number; newVal: number };
    [Events.maxRoundIdChanged]: Change;
    [Events.mainChapterIdChanged]: Change;
    [Events.moneyConverTimesChanged]: Change;
    [Events.agentAdded]: { rid: number; eid: number };
    [Events.agentRemoved]: { rid: number; eid: number };
    [Events.functionOpened]: { id: number };
    [Events.functionClosed]: { id: number };
    [Events.functionStateChanged]: { funcId: number; state: number; isFirst: boolean; special?: boolean };
    [Events.plotEventRaised]: { event: string; args?: any };
    [Events.itemsChanged]: { itemIds: number[] };
    /**
     * Matches codes made of the value of `itemsChanged`, an underscore and a number, for example
     * with the ending `_101`. The codes in `Plain` have no underscore, so this signature doesn't
     * conflict with them.
     */
    [code: `${typeof Events.itemsChanged}_${number}`]: number;
    [Events.bagRoomBought]: { result: number };
    [Events.opponentsKnown]: { rank: number; list: readonly any[] };
    [Events.ladderLogKnown]: readonly Struct<'EncounterLog'>[];
    [Events.ladderLogAdded]: Struct<'EncounterLog'>;
    /**
     * Can also be a number, so a listener must not compare it with `true`.
     */
    [Events.ladderAwardKnown]: { canGet: boolean | number };
    [Events.battleOver]: { sceneType: number; battleId: number; result: number };
    /**
     * The data can be missing, so a listener must check it before reading `eid` or `rid`.
     */
    [Events.fightHealthChanged]: { eid: number; rid: number } | undefined;
    [Events.sceneMasterChanged]: { eid: number };
    [Events.towerSwept]: { result: number };
    [Events.itemsFly]: {
      itemIds: readonly number[];
      toUI?: string;
      fromPt?: { x: number; y: number };
      callback?: () => unknown;
    };
    [Events.moneyFlies]: {
      moneyType: number;
      count?: number;
      fromPt?: { x: number; y: number };
      callback?: () => unknown;
    };
    [Events.flightEnded]: { toUI?: string };
    /**
     * `FuncNewWindow` sends its `FlyData` here with `queue` 1. The type `any` leaves the content
     * of `data` unchecked.
     */
    [Events.functionFlies]: { data: any; copy?: boolean; queue?: number };
    [Events.sceneLoading]: { sceneId: number; sceneEid: number };
    [Events.sceneEntered]: { sceneId: number; sceneEid: number };
    [Events.sceneLeft]: { sceneType: number; scene: any };
    [Events.sceneDestroyed]: { sceneType: number; scene: any };
    [Events.taskAccepted]: { taskId: number };
    [Events.partyBossCountChanged]: number;
    [Events.partyIdChanged]: { old: number };
    [Events.rivalKnown]: string;
    [Events.otherPlayerKnown]: OtherPlayer;
    [Events.followAwardChanged]: { type: number };
    [Events.windowOpened]: { className: string };
    /**
     * `Func` compares `className` with its announcement window to know when the next waiting
     * announcement can open.
     */
    [Events.windowClosed]: { className: string };
    [Events.achieveLevelChanged]: Change;
    [Events.treasureCaseOpened]: { items: any[] };
    [Events.slotLogKnown]: readonly any[];
    [Events.slotSpun]: { idx: number; dropItems: readonly any[]; errcode: number };
    [Events.recharged]: number;
  }
}
