import type { clientCalls } from '#framework/calls/connection';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { DateUtils } from '#platform/core/DateUtils';
import { Functor } from '#platform/core/Functor';
import { nextHashCode } from '#platform/core/hash';
import { escapeXML } from '#platform/core/markup';
import { connection } from '#platform/core/remote/answers';
import type { ByteReader } from '#platform/core/remote/bytes';
import type { Handles } from '#platform/core/remote/calls';
import { GameService } from '#platform/core/remote/GameService';
import { RpcType } from '#platform/core/remote/RpcType';
import { SocketInterface } from '#platform/core/remote/SocketInterface';
import { Layer, LayerManager } from '#platform/views/LayerManager';
import { askServer, endQuestions } from './askServer';

/** Maximum number of alerts about server errors. Further errors are only logged. */
const MAX_ALERTS = 5;

/** Handles the server's calls that concern the connection: version, time and entities. */
export class RpcStatic implements Handles<typeof clientCalls> {
  static readonly HEART_BEAT_INTERVAL = 10_000;
  static readonly instance = new RpcStatic(0);

  readonly hashCode = nextHashCode();
  /** ID of the message with the reason why the server has ended the connection. 0 if there is no reason. */
  lastConnectError = 0;

  private _hasCV = false;
  /** Milliseconds by which the server's network clock is ahead of the client's. */
  private _timeOffset = 0;
  private _timeId = 0;

  constructor(readonly channel: number) {
    SocketInterface.onConnect = () => this.onConnect();
    App.addL(App.APPEVENT_RESUME, () => askServer());
    connection.ask = askServer;
  }

  get gateway() {
    return GameService.get(this.channel).gateway;
  }

  onConnect(): void {
    if (GameService.instance.socketSvc.encryptSeed !== undefined) this.checkVersion();
  }

  checkVersion(): void {
    if (this._hasCV) return;
    this._hasCV = true;
    this.gateway.checkVersion(GameService.rpcVersion);
  }

  /** Called before the client connects again. */
  onDisconnect(): void {
    this._hasCV = false;
    endQuestions();
  }

  onServerTimeZone(timeZone: number, realTimeAddTime: number): void {
    DateUtils.timeZone = timeZone;
    DateUtils.realTimeAddTime = realTimeAddTime;
  }

  // Calls from the server

  setNetSeed(seed: number): void {
    GameService.setEncryptSeed(seed, this.channel);
    use('Login')?.expectNext();
    if (GameService.connected) this.checkVersion();
  }

  connectError(code: number): void {
    this.lastConnectError = code;
    if (code) {
      GameService.disconnect(this.channel);
      return;
    }
    use('Login')?.expectNext();
    this.gateway.netStreamOk(0);
  }

  adjustTime(networkTime: number, serverTime: number): void {
    use('Login')?.expectNext();
    this._timeOffset = networkTime - engineTime();
    DateUtils.serverNow = serverTime * 1000;
    this.gateway.ackAdjustTime(engineTime());
    if (!this._timeId) this.#beatLater();
  }

  adjustTimeLatacy(latacy: number): void {
    DateUtils.serverNow = DateUtils.clientNow + latacy;
  }

  createEntity(eid: number, tid: number, _active: boolean, props: ByteReader): void {
    GameService.createEntity(tid, eid, props, undefined, this.channel);
  }

  refEntity(eid: number, tid: number, _active: boolean, props: ByteReader): void {
    GameService.refEntity(tid, eid, props, this.channel);
  }

  removeEntity(eid: number): void {
    GameService.removeEntity(eid, this.channel);
  }

  syncProperty(data: ByteReader): void {
    GameService.getEntity(RpcType.int48Reader(data), this.channel)?.readProp(data, true);
  }

  recvSvrErr(err: string): void {
    Functor.htmlError(err);
    if (LayerManager.getLayer(Layer.PROMPT).children.length >= MAX_ALERTS) return;
    const title = Msg.getContent('sys_server_code_error');
    const button = Msg.getContent('sys_alert_sure_sure');
    // Escapes markup, because the error can contain text from players. Doesn't escape quotes, because `Alert` would
    // then open a second window for the same error.
    Prompt.alert(err.replace(/[<&]/g, escapeXML), title, button, undefined, undefined, false, Layer.PROMPT);
  }

  // Heartbeat

  #beatLater(): void {
    this._timeId = Functor.delay(() => this.onTimer_heartBeat(), RpcStatic.HEART_BEAT_INTERVAL);
  }

  /** Sends a heartbeat. The server doesn't answer heartbeats. */
  private onTimer_heartBeat(): void {
    this.gateway.heartBeat(engineTime() + this._timeOffset);
    this.#beatLater();
  }
}

classes.register('RpcStatic', RpcStatic);
