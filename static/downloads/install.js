const installButton = document.getElementById('pwa-install-btn')
const openLink = document.getElementById('pwa-open-btn')
let installOffer = null

addEventListener('beforeinstallprompt', (event) => {
  event.preventDefault()
  installOffer = event
  installButton.hidden = false
  openLink.hidden = true
})

installButton.addEventListener('click', async () => {
  if (!installOffer) return
  const offer = installOffer
  installOffer = null
  await offer.prompt()
  const { outcome } = await offer.userChoice
  if (outcome === 'accepted') installButton.textContent = '✓ تم التثبيت'
})

addEventListener('appinstalled', () => {
  installButton.textContent = '✓ التطبيق مثبت'
  installButton.style.cssText = 'background: #333; border-color: #333; color: #fff'
})
