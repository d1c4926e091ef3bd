import { Account } from '#boot/Account';
import { Data } from '#data/Data';
import { PropStyleFormAndStroke } from '#data/PropStyleFormAndStroke';
import { pageSetting } from '#platform/core/bridge';
import { classes, use } from '#platform/core/classes';
import { guarded } from '#platform/core/log';
import { GameStatic } from '../GameStatic';
import { OneClickUp } from '../OneClickUp';
import { RedManager } from '../red/RedManager';
import { RedPrompt } from '../red/RedPrompt';
import { SoundUtils } from '../SoundUtils';
import { UI } from '../UI';
import { FlyAnimateManager } from '../widgets/alerts/FlyAnimateManager';
import { SystemAlertManager } from '../widgets/alerts/SystemAlertManager';
import { XingNengHelp } from '../XingNengHelp';
import { RegisterClass } from './RegisterClass';

/** Steps of the first start, in the order in which they run. */
const INIT: readonly (() => unknown)[] = [
  Data.init,
  RegisterClass.registerClass,
  () => {
    SoundUtils.volumeRate = SoundUtils.volumeRateConst;
    SoundUtils.initialize();
  },
  // The first access creates the adapter, which then updates controls when a game feature is unlocked.
  () => use('NewFunctionAdapter'),
  () => SystemAlertManager.instance.init(),
  () => FlyAnimateManager.instance.init(),
  () => SystemAlertManager.instance.initSystemNotice(),
  () => OneClickUp.init(),
  () => PropStyleFormAndStroke.instance.init(),
];

/** Steps after a lost connection. They remove everything that belongs to the old connection. */
const RESET: readonly (() => unknown)[] = [
  () => UI.in.closeOpenedUI(false),
  () => RedPrompt.instance.onDisconnect(),
  () => RedManager.onDestroy(),
  () => use('SceneManager')?.onDisconnect(),
  () => OneClickUp.onDisconnect(),
  () => GameStatic.onDisconnect(),
  () => SystemAlertManager.instance.onDisconnect(),
  () => XingNengHelp.ins.onDisconnect(),
];

/** Starts the game after the login. `Login` creates a single instance. */
export class Game {
  private hasInit = false;

  /**
   * Called for each connection as soon as the account has a character. The server then creates the player.
   */
  startGame(): void {
    const payment = use('PlatformUtils');
    if (payment) payment.serverData = pageSetting('$serverData');
    if (!this.hasInit) {
      this.hasInit = true;
      for (const step of INIT) guarded(step, undefined);
    }
    Account.instance?.startGame();
  }

  /** Removes everything that belongs to the old connection. Called before the next attempt to connect. */
  onDisconnect(): void {
    for (const step of RESET) guarded(step, undefined);
  }
}

classes.register('Game', Game);
