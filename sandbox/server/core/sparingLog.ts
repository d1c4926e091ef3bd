type Log = (line: string) => void;

const MOST = 20;

/** So many lines a second, whatever a client does; of the rest only how many there were. */
export function sparingLog(log: Log): Log {
  let second = 0;
  let count = 0;
  return line => {
    const now = Math.floor(performance.now() / 1000);
    if (now !== second) {
      if (count > MOST) log(`… and ${count - MOST} more such lines`);
      second = now;
      count = 0;
    }
    if (++count <= MOST) log(line);
  };
}
