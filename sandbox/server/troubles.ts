import { control } from './core/area';

/**
 * Simulates errors. `?version=1` refuses all clients as outdated, and `?name=1` refuses all new names. The value 0
 * switches this off. `?kick=2` disconnects all players with message 2, `?error=TEXT` sends a server error to all
 * players, and `?drop=1` closes all connections. With `&rid=ID`, `kick`, `error` and `drop` only apply to one
 * character.
 */
control('/sandbox/trouble', (query, { refusals, sessions }) => {
  for (const name of ['version', 'name'] as const) {
    if (query.has(name)) refusals[name] = query.get(name) !== '0';
  }
  const [code, error] = [Number(query.get('kick')), query.get('error')];
  const rid = Number(query.get('rid'));
  for (const session of [...sessions]) {
    if (rid && session.character?.rid !== rid) continue;
    if (error) session.client.recvSvrErr(error);
    if (code > 0 && code < 128) session.refuse(code);
    else if (query.has('drop')) session.drop();
  }
  return refusals;
});
