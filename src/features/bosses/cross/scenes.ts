import { classes, type Of } from '#platform/core/classes';
import type { Props } from '#platform/core/remote/calls';
import { RCity } from '#scene/cities/RCity';
import { RRoom } from '#scene/RRoom';
import { type FeatureRooms, featureRoom } from '#scene/rooms/featureRoom';
import { GameStatic } from '#ui/GameStatic';
import { UI } from '#ui/UI';
import { CrossBossCon } from './CrossBossCon';

/** Seconds between two checks for new NPCs. */
const CHECK_SECONDS = 0.2;
/** Total number of checks without a new NPC after which all NPCs have arrived. */
const CHECKS = 3;

/** City in which players fight the guard and the cross-server boss. */
export interface CrossBossCity extends Props<'CrossBossCity'> {}
export class CrossBossCity extends RCity {
  #arrivals = 0;
  #seenArrivals = 0;
  #quietChecks = 0;
  #isWatched = false;

  override onCreate(): void {
    super.onCreate();
    const bosses = CrossBossCon.in;
    if (bosses) {
      const wait = bosses.crossBossActivityInfo?.startCountdowns ?? 0;
      bosses.openForecastTime = wait + this.activityStartTime;
      GameStatic.activityId = bosses.CROSS_BOSS_ACTIVITY_MGR_ID;
    }
    UI.in.closeUI('CrossServerBossStackView');
  }

  override onDestroy(): void {
    GameStatic.activityId = 0;
    super.onDestroy();
  }

  /**
   * When no more NPCs arrive, checks whether the guard is dead. The server doesn't report the guard's death
   * to players who enter the city later.
   */
  override onAddNpc(npc: Of<'Npc'> | undefined): void {
    super.onAddNpc(npc);
    this.#arrivals++;
    if (this.#isWatched) return;
    this.#isWatched = true;
    this.addLoopTimer(CHECK_SECONDS, this.#checkSettled);
  }

  readonly #checkSettled = () => {
    if (this.#arrivals !== this.#seenArrivals) {
      this.#seenArrivals = this.#arrivals;
      return true;
    }
    this.#quietChecks++;
    if (this.#quietChecks < CHECKS) return true;
    CrossBossCon.in?.specialCheckGoEffect();
    return false;
  };
}

featureRoom('CrossBossRoom', RRoom, {
  countDown: true,
  created() {
    CrossBossCon.in?.resetHpReady();
    CrossBossCon.in?.enterCrossBossCityState(false, false);
  },
  onPass() {
    this.win();
  },
});

classes.register('CrossBossCity', CrossBossCity);
declare module '#platform/core/classes' {
  interface Classes extends FeatureRooms<'CrossBossRoom', typeof RRoom> {}
}
