import { Data } from '#data/Data';
import { late } from '#data/late';
import { PropStyleFormAndStroke } from '#data/PropStyleFormAndStroke';
import { pageSetting } from '#platform/core/bridge';
import { classes, use } from '#platform/core/classes';
import { guarded } from '#platform/core/log';
import { UI } from '../UI';
import { RegisterClass } from './RegisterClass';

interface Initialised {
  init(): void;
}
interface Connected {
  onDisconnect(): void;
}
interface SystemAlerts extends Initialised, Connected {
  initSystemNotice(): void;
}
interface Sounds {
  volumeRate: number;
  readonly volumeRateConst: number;
  initialize(): void;
}

const alerts = () => late<SystemAlerts>('SystemAlertManager');

/** Once in a run, in this order. What nobody has written yet is passed over. */
const INIT: readonly (() => unknown)[] = [
  Data.init,
  RegisterClass.registerClass,
  () => {
    const sounds = late<Sounds>('SoundUtils');
    if (!sounds) return;
    sounds.volumeRate = sounds.volumeRateConst;
    sounds.initialize();
  },
  // It follows its events from the first look at it.
  () => late('NewFunctionAdapter'),
  () => alerts()?.init(),
  () => late<Initialised>('FlyAnimateManager')?.init(),
  () => alerts()?.initSystemNotice(),
  () => late<Initialised>('OneClickUp')?.init(),
  () => PropStyleFormAndStroke.instance.init(),
];

/** What belongs to a connection and ends with it. */
const RESET: readonly (() => unknown)[] = [
  () => UI.in.closeOpenedUI(false),
  () => late<Connected>('RedPrompt')?.onDisconnect(),
  () => late<{ onDestroy(): void }>('RedManager')?.onDestroy(),
  () => late<Connected>('SceneManager')?.onDisconnect(),
  () => late<Connected>('OneClickUp')?.onDisconnect(),
  () => late<Connected>('GameStatic')?.onDisconnect(),
  () => alerts()?.onDisconnect(),
  () => late<Connected>('XingNengHelp')?.onDisconnect(),
];

/** The game behind the login. The login flow makes one and keeps it. */
export class Game {
  private hasInit = false;

  /** With each connection, once the account has a character. The server answers by creating the player. */
  startGame(): void {
    const payment = late<{ serverData: unknown }>('PlatformUtils');
    if (payment) payment.serverData = pageSetting('$serverData');
    if (!this.hasInit) {
      this.hasInit = true;
      for (const step of INIT) guarded(step, undefined);
    }
    use('Account')?.startGame();
  }

  /** Before a new connection is made. */
  onDisconnect(): void {
    for (const step of RESET) guarded(step, undefined);
  }
}

classes.register('Game', Game);
declare module '#platform/core/classes' {
  interface Classes {
    Game: typeof Game;
  }
}
