import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, type Of } from '#platform/core/classes';
import type { Props, Struct } from '#platform/core/remote/calls';
import { GameStatic } from '#ui/GameStatic';
import { SceneManager } from '../SceneManager';
import { RCity } from './RCity';

const SEATS = [1, 2, 3, 4, 5];
/** Default x and y of the view with the desks, in pixels. */
const PLACE = [1210, 680];

/** Desk at which a player can sit. `info` is the player who sits there. */
export type Desk = Partial<Struct<'DeskInfo'>> & { pos: number; cd: number };

/** City of the passion chat, with five desks. */
export interface BubblePointCity extends Props<'BubblePointCity'> {}
export class BubblePointCity extends RCity {
  readonly deskMap = new Map<number, Desk>();
  seatView: Of<'PassChatSceneView'> | undefined;

  override onCreate(): void {
    super.onCreate();
    const PassChatSceneView = classes.find('PassChatSceneView');
    if (PassChatSceneView && this.mapView) {
      const place = String(Data.getSystemParam('BUBBLE_POINT_SEAT_POS') ?? '').split(',');
      const [x, y] = PLACE.map((usual, index) => Number(place[index]) || usual);
      this.seatView = new PassChatSceneView();
      this.seatView.position.set(x, y);
      this.mapView.addOtherUI(this.seatView);
    }
    this.syncDeskList([]);
    GameStatic.activityId = Data.getSystemParam('BUBBLE_POINT_ACTIVITY_ID') ?? 0;
  }

  override onDestroy(): void {
    // If the player has changed to another copy of this city, `activityId` must stay, because the other copy
    // has already set it.
    const next = SceneManager.in.city;
    if (next === this || !(next instanceof BubblePointCity)) GameStatic.activityId = 0;
    if (this.seatView) this.mapView?.removeOtherUI(this.seatView);
    this.seatView = undefined;
    this.deskMap.clear();
    super.onDestroy();
  }

  on_line(): void {
    App.dispatch(Events.chatLineChanged);
  }

  override onEnterFrame(dt: number): void {
    super.onEnterFrame(dt);
    this.seatView?.onEnterFrame();
  }

  // Desks

  getDeskInfo(pos: number): Desk | undefined {
    return this.deskMap.get(pos);
  }

  resetData(): void {
    for (const pos of SEATS) this.deskMap.set(pos, { pos, cd: 0 });
  }

  syncDeskList(list: readonly Desk[]): void {
    this.resetData();
    for (const desk of list) if (this.deskMap.has(desk.pos)) this.deskMap.set(desk.pos, desk);
    for (const [pos, desk] of this.deskMap) this.seatView?.setDesk(pos, desk);
  }
}

classes.register('BubblePointCity', BubblePointCity);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.chatLineChanged]: undefined;
  }
}
