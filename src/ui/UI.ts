import * as Events from '#framework/events';
import { App, type AppEvents, type Named } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { prepareFrame } from '#platform/core/frame';
import { guarded } from '#platform/core/log';
import { isTapped } from '#platform/core/remote/answers';
import type { DisplayObject } from '#platform/engine/displayed';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { RenderUtils } from '#platform/views/RenderUtils';
import { UIViewBase } from '#platform/views/UIViewBase';
import type { ClassOf, ParamsOf, WindowName } from './registration/views';
import { SoundUtils } from './SoundUtils';
import { UIClassVO } from './UIClassVO';

/** Members of a window that `UI` uses. Most windows are instances of `UIViewBase`. */
export interface Window extends DisplayObject {
  layerIndex?: number;
  isShow?: boolean;
  autoDestroy?: boolean;
  musicName?(): string | undefined;
  openMusic?(): boolean;
  onOpenUI?(params?: unknown): void;
  onCloseUI?(): void;
  /** Names of the windows that close with this one. */
  getSubPanelClassName?(): readonly string[] | undefined;
}

type WindowClass = new () => Window;

type WindowOf<N> = N extends WindowName ? InstanceType<ClassOf<N>> : Window;

/** Windows that stay open when all others are closed. */
const EXCLUDED: readonly string[] = [
  'MainView',
  'HomeView',
  'OfflineRewardsView',
  'SceneLoadingView',
  'BattleResultView',
];
const layerOf = ({ layerIndex }: Window): number => layerIndex || Layer.FLOAT_PANEL;
const MAIN_PANELS: readonly string[] = ['HomeCityView', 'MainView', 'RoleView', 'ForgeView', 'BagView'];
/** Window that closes all other full-screen windows when it opens. */
const CITY = 'HomeCityView';

/**
 * Opens and closes windows by their registered name. Events during opening and closing can call these methods
 * again, so each loop over the open windows uses a copy.
 */
export class UI {
  /** Height of the notch at the upper edge of the screen, in pixels. */
  static readonly IPHONE_X_TOP = 64;
  /** Height of the system bar at the lower edge of the screen, in pixels. */
  static readonly IPHONE_X_BOTTOM = 34;
  static readonly MUTEX_TYPE_NORMAL = 1;
  /**
   * Vertical distance of most windows from the centre of the screen, in pixels. Negative values are above the
   * centre.
   */
  static readonly PANEL_COMMON_OFFSETV = -30;

  static readonly #uiMap = new Map<string, UIClassVO>();
  static readonly #mutexs = new Map<number, string[]>();
  static #instance: UI | undefined;

  /**
   * Open windows by name, in the order of their opening. A window that is opened a second time keeps its
   * place.
   */
  readonly #openedUI = new Map<string, Window>();
  /** Names of the open full-screen windows, latest last. Only the last window is visible. */
  #openedUIQueue: string[] = [];
  /**
   * Windows that were moved to a higher layer. The set contains the windows that would cover them on their own layer.
   */
  readonly #raised = new Map<Window, Set<Window>>();

  static get in(): UI {
    UI.#instance ??= new UI();
    return UI.#instance;
  }

  constructor() {
    App.addL(App.APPEVENT_UI_SHOW, this.onUIShow, this);
    App.addL(App.APPEVENT_UI_HIDE, this.onUIHide, this);
  }

  static registerUI(name: string, classFun: WindowClass, resourceList?: readonly string[]): void {
    UI.#uiMap.set(name, new UIClassVO(name, classFun, resourceList));
  }

  static registerMutex(mutexType: number, name: string): void {
    if (!mutexType) return;
    const members = UI.#mutexs.get(mutexType) ?? [];
    UI.#mutexs.set(mutexType, members);
    if (!members.includes(name)) members.push(name);
    const record = UI.#uiMap.get(name);
    if (record) record.mutexType = mutexType;
  }

  static getClassVO(name: string): UIClassVO | undefined {
    return UI.#uiMap.get(name);
  }

  static get registeredNames(): string[] {
    return [...UI.#uiMap.keys()];
  }

  static isMutexCloseUI(mutexType: number, name: string, openedName: string): boolean {
    return name !== openedName && (UI.#mutexs.get(mutexType)?.includes(name) ?? false);
  }

  static isMainPanel(name: string): boolean {
    return MAIN_PANELS.includes(name);
  }

  /**
   * Opens a window, and then closes the window `closeName`. The opened window is on the stage when the call
   * returns.
   */
  openUI<N extends string>(
    name: Named<N, WindowName>,
    params?: ParamsOf<N>,
    closeName?: Named<N, WindowName>,
  ): void {
    const record = UI.#uiMap.get(name);
    if (!record) return;
    // Retains the resources only once, because closing the window also releases them only once.
    if (!this.#openedUI.has(name)) RenderUtils.retainResourceList(record.hashCode, record.resourceList);
    const view = (record.view ??= new record.classFun());
    view.visible = true;
    this.#openedUI.set(name, view);
    if (view.layerIndex === Layer.GROUND_PANEL) {
      this.#openedUIQueue = [...this.#openedUIQueue.filter(each => each !== name), name];
    }
    this.#playOpening(record, view);
    if (view instanceof UIViewBase) {
      view.className = name;
      view.resourceList = record.resourceList;
    }
    guarded(() => view.onOpenUI?.(params), undefined);
    // The window may have closed itself in `onOpenUI`.
    if (this.#openedUI.get(name) !== view) return;
    const layer = layerOf(view);
    LayerManager.addLayer(this.#raise(view) || layer, view);
    prepareFrame();
    if (layer === Layer.GROUND_PANEL && !this.isExcludeUI(name)) this.updateFullUI();
    this.#tellScene();
    use('TaskCon')?.onOpenTaskUI(name);
    App.dispatch(Events.windowOpened, { className: name });
    if (closeName) this.closeUI(closeName);
    if (record.mutexType) this.closeMutexUI(record.mutexType, name);
    if (name !== CITY) return;
    for (const each of this.#openedUIQueue.filter(other => other !== CITY)) this.closeUI(each);
  }

  closeUI<N extends string>(name: Named<N, WindowName>): void {
    const record = UI.#uiMap.get(name);
    const view = record?.view;
    if (!record || !view?.isShow) return;
    for (const each of view.getSubPanelClassName?.() ?? []) if (this.isOpen(each)) this.closeUI(each);
    guarded(() => view.onCloseUI?.(), undefined);
    // A handler may have opened the window again.
    if (view.isShow) return;
    if (view.autoDestroy) record.view = undefined;
    view.parent?.removeChild(view);
    if (view.isShow || this.#openedUI.get(name) !== view) return;
    this.#lower(view);
    RenderUtils.releaseResourceList(record.hashCode, record.resourceList);
    this.#openedUIQueue = this.#openedUIQueue.filter(each => each !== name);
    this.#openedUI.delete(name);
    if (view.layerIndex === Layer.GROUND_PANEL && !this.isExcludeUI(name)) this.updateFullUI();
    this.#tellScene();
    App.dispatch(Events.windowClosed, { className: name });
  }

  /** Returns the window if it is open. */
  getUI<N extends string>(name: Named<N, WindowName>): WindowOf<N> | undefined {
    const view = UI.#uiMap.get(name)?.view;
    return view?.isShow ? (view as WindowOf<N>) : undefined;
  }

  isOpen<N extends string>(name: Named<N, WindowName>): boolean {
    return !!UI.#uiMap.get(name)?.view?.isShow;
  }

  /** Returns whether a full-screen window covers the scene. */
  get hasFullUI(): boolean {
    return this.#openedUIQueue.some(name => UI.#uiMap.get(name)?.view?.visible);
  }

  get opened(): Window[] {
    return [...this.#openedUI.values()];
  }

  /** Closes all full-screen windows except those in `EXCLUDED`. */
  closeFullUI(): void {
    const isFull = (name: string) => this.#openedUIQueue.includes(name) && !this.isExcludeUI(name);
    this.#closeWhere(isFull);
  }

  closeOpenedUI(keepExcluded = true): void {
    this.#closeWhere(name => !keepExcluded || !this.isExcludeUI(name));
  }

  /**
   * Closes all windows except those in `EXCLUDED` and `keep`. `keep` is a list of names, or a text that contains names.
   */
  closeExcludeUI(keep: readonly string[] | string): void {
    this.#closeWhere(name => !this.isExcludeUI(name) && !keep.includes(name));
  }

  closeMutexUI(mutexType: number, openedName: string): void {
    this.#closeWhere(name => UI.isMutexCloseUI(mutexType, name, openedName));
  }

  isExcludeUI(name: string): boolean {
    return EXCLUDED.includes(name);
  }

  isShowExpAlert(): boolean {
    return [...this.#openedUI.keys()].every(name => name === 'MainView' || name === 'HomeView');
  }

  /** Shows only the latest full-screen window. All others stay open, but are hidden. */
  updateFullUI(): void {
    const latest = this.#openedUIQueue.at(-1);
    for (const name of this.#openedUIQueue) {
      const view = UI.#uiMap.get(name)?.view;
      if (view) view.visible = name === latest;
    }
  }

  onUIShow({ className, params }: AppEvents['appUIShow']): void {
    if (UI.#uiMap.get(className)?.view) this.openUI(className, params);
  }

  onUIHide({ className }: AppEvents['appUIHide']): void {
    if (UI.#uiMap.get(className)?.view) this.closeUI(className);
  }

  /**
   * Returns the layer for a window that was opened by a tap while windows of higher layers are open, for
   * example by a link in the chat. On its own layer, the window would be hidden behind them. Returns 0 if the
   * window can use its own layer.
   */
  #raise(view: Window): number {
    // If the window was open before, a window that was raised above it no longer covers it.
    this.#lower(view);
    if (!isTapped() || this.#isApart(view)) return 0;
    const own = layerOf(view);
    const over = this.opened.filter(
      each => each !== view && each.visible && !this.#isApart(each) && this.#presentLayer(each) > own,
    );
    if (over.length) this.#raised.set(view, new Set(over));
    return Math.max(0, ...over.map(each => this.#presentLayer(each)));
  }

  #presentLayer(view: Window): number {
    return Math.max(
      layerOf(view),
      ...[...(this.#raised.get(view) ?? [])].map(each => this.#presentLayer(each)),
    );
  }

  /**
   * Whether the window belongs to the scene or lies above all dialogs. Such windows are never raised, and
   * other windows aren't raised above them.
   */
  #isApart(view: Window): boolean {
    const layer = layerOf(view);
    return layer > Layer.FLOAT_DIALOG || layer === Layer.SCENE_PANEL || layer === Layer.BOTTOM_UI;
  }

  /**
   * Called when a window has closed or opens again. Moves raised windows back to their own layer if nothing covers them
   * there any more.
   */
  #lower(closed: Window): void {
    this.#raised.delete(closed);
    for (const [view, over] of this.#raised) {
      if (!over.delete(closed) || over.size) continue;
      this.#raised.delete(view);
      LayerManager.addLayer(layerOf(view), view);
    }
  }

  #closeWhere(selected: (name: string) => boolean): void {
    for (const name of [...this.#openedUI.keys()]) if (selected(name)) this.closeUI(name);
  }

  #playOpening(record: UIClassVO, view: Window): void {
    const sound = view.musicName?.();
    if (!view.openMusic?.()) return;
    const common = UI.isMainPanel(record.className) ? 'common_popup_window' : 'common_popup_small';
    SoundUtils.playUISound(sound || common, record.hashCode);
  }

  /** Hides the figures and effects of the scene while a full-screen window is open. */
  #tellScene(): void {
    use('SceneManager')?.updateSceneState();
  }
}

classes.register('UI', UI);
