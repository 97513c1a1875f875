/* Runs in a hidden frame of the app, and keeps the address widget's cookies on the places service's host. */
(() => {
  const { namespace, window_origin: app } = JSON.parse(decodeURIComponent(location.hash.slice(1)));

  addEventListener('message', ({ origin, data }) => {
    const message = origin === app && typeof data === 'string' ? JSON.parse(data) : {};
    if (message.namespace === namespace && message.msg_type === 'xdsc_write')
      document.cookie = `${message.cookie_name}=${message.cookie_val}; max-age=${message.expires_days * 86400}`;
  });

  const cookies = Object.fromEntries(document.cookie.split('; ').map((cookie) => cookie.split('=')));
  parent.postMessage(JSON.stringify({ namespace, msg_type: 'xdsc_read', cookies }), app);
})();
