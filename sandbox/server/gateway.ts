import { tellTime } from './clock';
import { answer } from './core/area';

const WRONG_VERSION = 1;

/**
 * Handles the calls that a client sends between connecting and logging in. Checks the client's version, then sends the
 * server's time.
 */
answer('Gateway', {
  checkVersion(session, version) {
    if (session.stage !== 'connected') return;
    if (version !== session.world.schema.version || session.world.refusals.version) {
      session.refuse(WRONG_VERSION);
      return;
    }
    session.stage = 'checked';
    session.client.connectError(0);
  },
  netStreamOk(session) {
    if (session.stage !== 'checked') return;
    session.stage = 'ready';
    tellTime(session);
  },
  ackAdjustTime(session) {
    if (session.stage !== 'ready') return;
    session.stage = 'login';
    session.create('Account');
  },
});
