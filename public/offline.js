document.querySelector('button').addEventListener('click', () => location.reload())

// The worker leaves these requests alone, so an answer comes from the server itself.
setInterval(async () => {
  const answer = await fetch(location.href, { method: 'HEAD', cache: 'no-store' }).catch(() => null)
  if (answer) location.reload()
}, 3000)
