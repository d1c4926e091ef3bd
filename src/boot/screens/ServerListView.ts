/*
 * Lets the player pick a server and connects to it. `onOpen` takes the operator's lists from
 * `Login`, and `update` then selects a server, falling back to the servers stored on the device.
 * The server window narrows the choice down from region to block to server, and a tap on a region
 * or block refills the lists below it. Each new selection ends in `updateCurServerInfo`, which
 * displays `_curServerInfo`. The start button copies that record to `GameConfig`, remembers it and
 * connects. One panel shows both the notice and the consent documents.
 */
import { Msg } from '#framework/messages/Msg';
import { PHE } from '#framework/messages/PHE';
import { Prompt } from '#framework/prompts/Prompt';
import { callPage, pageSetting } from '#platform/core/bridge';
import { classes } from '#platform/core/classes';
import { GameConfig } from '#platform/core/GameConfig';
import { GameService } from '#platform/core/remote/GameService';
import type { DisplayEvent } from '#platform/engine/events';
import type { ItemTap } from '#platform/kit/List';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { Layer } from '#platform/views/LayerManager';
import { Login } from '../Login';
import { loginData } from '../platformLogin';
import { findServer, pickPort, type ServerRecord } from '../serverList';
import { ServerListSkin } from '../skins';
import { LoginScreen } from './LoginScreen';
import { lastUsed, loadServers, recentServers, saveServers, withStarted } from './rememberedServers';
import { blockOf, ServerGroupItem } from './ServerGroupItem';
import { lampOf, ServerListItem } from './ServerListItem';
import { type Region, ServerRegionItem } from './ServerRegionItem';

/**
 * The name after `linkText:` arrives as the data of the `link` event. It must be a key of
 * `DOCUMENTS`, or a tap on the link does nothing.
 */
const CONSENT =
  '我已详细阅读并同意{linkText:userAgreement;#8cd36b}用户协议{/linkText}和{linkText:userProvacy;#8cd36b}隐私保护指引{/linkText}';

/**
 * Titles of the documents that `CONSENT` links to. The key is the name of the link, and of the page setting with the
 * document.
 */
const DOCUMENTS = {
  userAgreement: '用户协议',
  userProvacy: '隐私申明',
} as const;

/**
 * The ID 0 is free for this entry because `onOpen` moves records without a region, or with region
 * 0, to region 1. The list methods recognize the history by this falsy ID.
 */
const HISTORY: Region = { region_id: 0 };

export interface ServerListView extends PartsOf<typeof ServerListSkin> {}

/** Screen on which the player chooses a server. The last used server is selected first. */
export class ServerListView extends LoginScreen {
  private _list: ServerRecord[] = [];
  private _remberServers: ServerRecord[] = [];
  private _curServerInfo: ServerRecord | undefined;
  /** True if the selected server is from the list of remembered servers. */
  private _isRember = false;

  protected override defaultSkin() {
    return ServerListSkin;
  }

  protected override onOpen(): void {
    const data = loginData();
    // This is the array of `Login` itself, not a copy. Its order matters, because `update` takes
    // the last entry as the default.
    this._list = data?.serverlist_new ? Login.serverList : [];
    const recent = data && 'recentlist' in data ? Login.recentList : [];
    // Must come before `recentServers`, which matches entries to servers by region. The defaults
    // are written into the records that `Login` holds.
    for (const entry of [...this._list, ...recent]) {
      entry.region_id ||= 1;
      entry.region_name ||= Msg.getContent('sys_default_region_name');
    }
    this._remberServers = recentServers(this._list, recent);
  }

  protected override initUI(): void {
    this.curServerGroup.touchChildren = false;
    this.serverGroup.visible = this.postGroup.visible = false;
    this.regionList.itemRenderer = ServerRegionItem;
    this.groupList.itemRenderer = ServerGroupItem;
    this.serverList.itemRenderer = ServerListItem;
    this.versionTxt.text = Msg.getVersionMsg();
    Login.checkPreload(false);
  }

  protected override onStageResize(): void {
    Login.setLoadBgSource(this.loadBg);
  }

  protected override addUI(): void {
    this.addL(this.startBtn, 'tap', this.startBtnTap);
    this.onTap(this.curServerGroup, this.#openServers);
    this.addL(this.closeBtn, 'tap', this.updateCurServerInfo);
    this.addL(this.postBtn, 'tap', this.#togglePost);
    this.addL(this.postCloseBtn, 'tap', this.onClosePosterUI);
    this.onTap(this.regionList, this.updateGroupList, 'itemTap');
    this.onTap(this.groupList, this.updateServerList, 'itemTap');
    this.onTap(this.serverList, this.serverItemTap, 'itemTap');
    this.#askConsent();
    Login.requestNotice(this.updatePoster, this);
  }

  override update(): void {
    // The device's own list counts only if the operator's data gave no usable recent server.
    if (!this._remberServers.length) this._remberServers = loadServers();
    const last = lastUsed(this._remberServers);
    this._isRember = !!last;
    // If no server was used before, the last one in the list is selected. In a list that
    // `readServerList` sorted, this is the highest ID in the highest region.
    this._curServerInfo = last ?? this._list.at(-1);
    this.updateCurServerInfo();
    this.updatePoster(false);
    const server = this._curServerInfo;
    if (server) callPage('SDKEnterServer', { svrId: server.svr_id, svrName: server.show_name });
  }

  // Chosen server

  private updateCurServerInfo(): void {
    // The server window closes first, even if no server is selected, because the close button also
    // calls this method.
    this.serverGroup.visible = false;
    this.startGroup.visible = true;
    const server = this._curServerInfo;
    this.stateIcon.source = server && lampOf(server);
    if (!server) return;
    const { svr_id, status } = server;
    const region_id = server.region_id || 1;
    // A stored record can lack its region name, so the current list is asked for the same server
    // before the default name is used.
    const name =
      server.region_name ||
      findServer(this._list, { svr_id, region_id })?.region_name ||
      Msg.getContent('sys_default_region_name');
    this.nameTxt.markup = PHE.format(`${name}     ${Msg.getPHE('sys_server_and_show_name', svr_id, '')}`);
    this.statusLabel.markup = Msg.getPHE(`sys_server_status_${status || 0}`);
  }

  private startBtnTap(): void {
    if (this.agreementBtn.visible && !this.agreementBtn.selected) {
      Prompt.alert('请勾选 "我已详细阅读并同意协议和隐私保护指引"');
      return;
    }
    Login.playPreloadSound();
    const server = this._curServerInfo;
    if (!server) {
      const text = Msg.getPHE('sys_please_choose_server_item');
      Prompt.alert(text, '', '', undefined, undefined, true, Layer.PROMPT);
      return;
    }
    // `connect` takes no arguments, so the target has to be in `GameConfig` before the call. The
    // port is drawn anew on each start.
    GameConfig.SVR_ID = Number(server.svr_id);
    GameConfig.REGION_ID = Number(server.region_id) || 1;
    GameConfig.SVR_HOST = server.ip;
    GameConfig.SVR_PORT = pickPort(server);
    Login.platform = server.platform || 'kevo';
    this._remberServers = withStarted(this._remberServers, server);
    saveServers(this._remberServers);
    Login.showSmallLoading();
    GameService.connect();
  }

  // Server list: regions, blocks of fifty, servers

  #openServers(): void {
    this.startGroup.visible = false;
    this.serverGroup.visible = true;
    const regions = new Map<number, Region>();
    for (const { region_id, region_name } of this._list) {
      const id = Number(region_id);
      // The name of a region is taken from its first server in the list.
      if (!regions.has(id)) regions.set(id, { region_id: id, region_name });
    }
    const list = [...regions.values()];
    this.regionList.collection = [HISTORY, ...list];
    this.regionList.scrollV = 0;
    // After a choice from the history, no region counts as the server's own. The current index is
    // used then, and -1 for no selection becomes 0, the history entry.
    const own = list.find(({ region_id }) => this.#isOwn(region_id));
    if (own) this.regionList.selectedItem = own;
    else this.regionList.selectedIndex = Math.max(0, this.regionList.selectedIndex);
    this.updateGroupList();
  }

  /** Returns whether the selected server belongs to the region and wasn't chosen from the remembered servers. */
  #isOwn(regionId: number): boolean {
    return !this._isRember && Number(this._curServerInfo?.region_id) === regionId;
  }

  get #region(): number {
    return (this.regionList.selectedItem as Region | undefined)?.region_id ?? 0;
  }

  private updateGroupList(): void {
    const region = this.#region;
    // The remembered servers aren't divided into blocks, so their list uses the whole width.
    this.currentState = region ? '' : 'history';
    this.serverList.layout = new GridLayout({ columns: region ? 1 : 2, gap: 8, justify: 'cells' });
    // The IDs 1, 50, 51 and 120 give the blocks 0, 0, 1 and 2, and the list becomes 2, 1, 0, with
    // the highest block on top. For the history, no record matches and the list is empty.
    const blocks = this._list
      .filter(({ region_id }) => Number(region_id) === region)
      .map(({ svr_id }) => blockOf(svr_id));
    const list = [...new Set(blocks)].sort((a, b) => b - a);
    this.groupList.collection = list;
    this.groupScroll.stopScroll();
    this.groupList.scrollV = 0;
    // The `!` holds because `#isOwn` is false without a selected server: its region is then NaN,
    // which equals nothing. A block that isn't found gives -1, and the first block is selected.
    const own = this.#isOwn(region) ? list.indexOf(blockOf(this._curServerInfo!.svr_id)) : 0;
    this.groupList.selectedIndex = Math.max(0, own);
    this.updateServerList();
  }

  private updateServerList(): void {
    const region = this.#region;
    const block = this.groupList.selectedItem;
    this.serverScroll.stopScroll();
    this.serverList.scrollV = 0;
    this.serverList.selectedIndex = -1;
    // `filter` returns a new array, so the sort leaves the order of `_list` alone.
    this.serverList.collection = region
      ? this._list
          .filter(({ region_id, svr_id }) => Number(region_id) === region && blockOf(svr_id) === block)
          .sort((a, b) => b.svr_id - a.svr_id)
      : this._remberServers;
  }

  private serverItemTap({ data }: DisplayEvent<ItemTap<ServerRecord>>): void {
    this._curServerInfo = data.item;
    // What counts is the list in which the player tapped: a remembered server that was chosen
    // under its region is shown under that region again.
    this._isRember = !this.#region;
    this.updateCurServerInfo();
  }

  // Notice and consent

  /** Shows the check box for the consent if the page has a user agreement. */
  #askConsent(): void {
    const box = this.agreementBtn;
    box.visible = !!pageSetting('userAgreement');
    if (!box.visible) return;
    box.selected = true;
    const text = box.labelDisplay!;
    text.markup = PHE.format(CONSENT);
    // Touches of the text don't reach the check box, because they are meant for the links.
    this.addL(text, 'touchBegin', event => event.stop());
    this.addL(text, 'tap', event => event.stop());
    this.addL(text, 'link', ({ data }: DisplayEvent<string>) => {
      if (data in DOCUMENTS) this.#openDocument(data as keyof typeof DOCUMENTS);
    });
  }

  #openDocument(name: keyof typeof DOCUMENTS): void {
    this.#showPost(DOCUMENTS[name], pageSetting(name));
    this.postGroup.visible = true;
  }

  #togglePost(): void {
    // Sets the notice even when the tap hides the panel, because a consent document may be in it.
    this.#showPost('系统公告', Login.noticeContent);
    this.postGroup.visible = !this.postGroup.visible;
  }

  private updatePoster(popup: boolean): void {
    this.#showPost('系统公告', Login.noticeContent);
    if (popup) this.postGroup.visible = true;
  }

  #showPost(title: string, text = ''): void {
    this.titleTxt.text = title;
    this.postTxt.markup = text;
    // Stops a scroll that is still running before the position is reset, so that the new text
    // starts at the top.
    this.postScroll.stopScroll();
    this.postTextGroup.scrollV = 0;
  }

  private onClosePosterUI(): void {
    this.postGroup.visible = false;
  }
}

classes.register('login.ServerListView', ServerListView);
