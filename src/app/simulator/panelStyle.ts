export const css = `
.phone-simulator { position: fixed; z-index: 100000; inset: 0 0 0 auto; width: 304px; box-sizing: border-box;
  padding: 16px; overflow: auto; scrollbar-width: auto; background: #fff; color: #23252f; font: 13px/18px Inter, sans-serif;
  box-shadow: 0 0 24px rgb(20 22 40 / 0.18); }
.phone-simulator h2 { margin: 18px 0 6px; font-size: 12px; font-weight: 600; color: #6a6d7c; }
.phone-simulator .row { display: flex; align-items: center; justify-content: space-between; min-height: 32px; }
.phone-simulator select { width: 150px; }
.phone-simulator select, .phone-simulator textarea, .phone-simulator button { padding: 5px 8px; font: inherit;
  color: inherit; border: 1px solid #d5d7e0; border-radius: 7px; background: #fff; }
.phone-simulator textarea { width: 100%; box-sizing: border-box; font: 12px/16px monospace; }
.phone-simulator .buttons { display: flex; gap: 6px; }
.phone-simulator button { flex: 1; cursor: pointer; white-space: nowrap; }
.phone-simulator button:hover { background: #f1f2f7; }`;
